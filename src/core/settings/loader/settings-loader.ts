import { SettingsLayer, applySettings } from '../layers';

const mainSlot = 'MainSettingsKey';

/** Loads settings that a release has put among the app's files. Only from there: a file can name another bank. */
export class SettingsLoader {
  private static readonly files = new Map<string, SettingsLayer>();
  private static readonly slots = new Map<string, SettingsLayer | undefined>();

  /** The main settings, once they are loaded. */
  static get Instance(): SettingsLayer | undefined {
    return this.slots.get(mainSlot);
  }

  static set Instance(settings: SettingsLayer | undefined) {
    this.slots.set(mainSlot, settings);
  }

  /** Loads a file into a slot, and lays it over the settings so far. */
  static async loadConfig(path: string, slot = mainSlot): Promise<void> {
    const settings = await this.loadInstance(path);
    this.slots.set(slot, settings);
    applySettings(settings);
  }

  /** Reads a file, anew each time. Fails when it is missing or holds no settings. */
  static async loadInstance(path: string): Promise<SettingsLayer> {
    const failure = (reason: string | number) => new Error(`Could not load file '${path}': ${reason}`);
    const address = new URL(path, document.baseURI);
    if (address.protocol !== location.protocol || address.host !== location.host) {
      throw failure("it is none of the app's files");
    }
    const answer = await fetch(address, { redirect: 'error' });
    if (answer.status !== 200) {
      throw failure(answer.status);
    }
    const settings = this.parse(await answer.text());
    if (!settings) {
      throw failure('it holds no settings');
    }
    this.files.set(path, settings);
    return settings;
  }

  /** What was last loaded from this path. */
  static getSettings(path: string): SettingsLayer {
    const settings = this.files.get(path);
    if (!settings) {
      throw new Error(`File ${path} does not found`);
    }
    return settings;
  }

  /** Nothing when the text is no JSON object. */
  static parse(text: string): SettingsLayer | undefined {
    try {
      const content: unknown = JSON.parse(text);
      return content && typeof content === 'object' && !Array.isArray(content)
        ? (content as SettingsLayer)
        : undefined;
    } catch {
      return undefined;
    }
  }
}
