export type System = 'android' | 'ios';

/**
 * A plug-in's native half: methods that get a call's options, and answer or fail as the Java and Swift ones do. What
 * isn't here is "not implemented".
 */
export type NativeHalf<Plugin> = {
  [Name in keyof Plugin]?: Plugin[Name] extends (options: infer Options) => Promise<infer Answer>
    ? (options: Options) => Answer | Promise<Answer>
    : never;
};

/** A failure that the app tells from others by its code. */
export class NativeError extends Error {
  constructor(
    message: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: { eventName?: string; callbackId?: string };
}

/** What Capacitor's script puts into the page, as far as the native side touches it. */
interface Bridge {
  Plugins: Record<string, object>;
  PluginHeaders: object[];
  addListener(plugin: string, event: string, heard: () => void): unknown;
  nativePromise(plugin: string, method: string, options: unknown): Promise<unknown>;
  fromNative(result: object): void;
  triggerEvent(event: string, target: string): void;
}

/** Where a phone's web view finds the app. */
export const ownServer = { android: 'https://localhost', ios: 'capacitor://localhost' };

/** The half of Capacitor's bridge that is Java on Android and Swift on iOS. */
export class NativeSide {
  private plugins: Record<string, object> = {};
  /** The listeners' callbacks by plug-in and event. */
  private readonly listeners = new Map<string, string[]>();
  /** Events that wait for their first listener. */
  private readonly retained = new Map<string, object[]>();
  private readonly androidBridge = {
    postMessage: (message: string) => void this.take(JSON.parse(message) as Call),
    onmessage: (_: { data: string }) => {},
  };

  constructor(readonly system: System) {}

  /** Brings Capacitor into the page, with these plug-ins installed. */
  async start(plugins: Record<string, object>): Promise<void> {
    this.plugins = plugins;
    const postMessage = (call: Call) => void this.take(structuredClone(call));
    Object.assign(window, {
      Capacitor: { DEBUG: false, isLoggingEnabled: false, Plugins: {} },
      CapacitorNativeConfig: { cookiesEnabled: false, httpEnabled: true },
      WEBVIEW_SERVER_URL: ownServer[this.system],
      ...(this.system === 'android'
        ? { androidBridge: this.androidBridge }
        : { webkit: { messageHandlers: { bridge: { postMessage } } } }),
    });
    await import('@capacitor/android/capacitor/src/main/assets/native-bridge.js');
    this.bridge.PluginHeaders = Object.entries(plugins).map(([name, plugin]) => this.export(name, plugin));
  }

  /** Tells the listeners of a plug-in's event; `isRetained` keeps it until there is one. */
  notify(plugin: string, event: string, data: object = {}, isRetained = false): void {
    const key = `${plugin}.${event}`;
    const callbacks = this.listeners.get(key) ?? [];
    if (callbacks.length) {
      callbacks.forEach((callbackId) => this.answer({ callbackId, save: true, success: true, data }));
    } else if (isRetained) {
      this.retained.set(key, [...(this.retained.get(key) ?? []), data]);
    }
  }

  isHeard(plugin: string, event: string): boolean {
    return !!this.listeners.get(`${plugin}.${event}`)?.length;
  }

  /** Raises an event of the page's document. */
  triggerEvent(event: string): void {
    this.bridge.triggerEvent(event, 'document');
  }

  private get bridge(): Bridge {
    return (window as unknown as { Capacitor: Bridge }).Capacitor;
  }

  /** Puts a plug-in into the page, and gives its entry in the list from which its own script finds its methods. */
  private export(name: string, plugin: object): object {
    const { bridge } = this;
    const methods = Object.keys(plugin);
    bridge.Plugins[name] = {
      addListener: (event: string, heard: () => void) => bridge.addListener(name, event, heard),
      ...Object.fromEntries(
        methods.map((method) => [method, (options: unknown) => bridge.nativePromise(name, method, options)]),
      ),
    };
    const listening = [{ name: 'addListener' }, { name: 'removeListener' }];
    return {
      name,
      methods: [...listening, ...methods.map((method) => ({ name: method, rtype: 'promise' }))],
    };
  }

  private async take({ callbackId, pluginId, methodName, options }: Call): Promise<void> {
    const key = `${pluginId}.${options.eventName}`;
    const callbacks = this.listeners.get(key) ?? [];
    if (methodName === 'addListener') {
      this.listeners.set(key, [...callbacks, callbackId]);
      const waiting = this.retained.get(key) ?? [];
      this.retained.delete(key);
      waiting.forEach((data) => this.notify(pluginId, options.eventName!, data));
    } else if (methodName === 'removeListener') {
      this.listeners.set(
        key,
        callbacks.filter((id) => id !== options.callbackId),
      );
    } else if (pluginId in this.plugins) {
      this.answer({ callbackId, pluginId, methodName, ...(await this.run(pluginId, methodName, options)) });
    }
  }

  private async run(plugin: string, method: string, options: object): Promise<object> {
    const methods = this.plugins[plugin] as Record<string, (options: object) => unknown>;
    try {
      return { success: true, data: (await methods[method](options)) ?? {} };
    } catch (error) {
      const { message, code } = error as NativeError;
      return { success: false, error: { message, code } };
    }
  }

  private answer(result: object): void {
    if (this.system === 'android') {
      this.androidBridge.onmessage({ data: JSON.stringify(result) });
    } else {
      this.bridge.fromNative(structuredClone(result));
    }
  }
}
