import type { NativeSide } from './native-side';

/** What lies before the app, and what the app hears of it. */
export class Foreground {
  constructor(private readonly native: NativeSide) {}

  /** The user goes to another app. */
  leave(): void {
    if (this.native.system === 'android') {
      this.native.notify('App', 'pause');
      this.changeState(false);
    } else {
      this.changeState(false);
      this.native.notify('App', 'pause');
    }
  }

  comeBack(): void {
    if (this.native.system === 'android') {
      this.changeState(true);
      this.native.notify('App', 'resume');
    } else {
      this.native.notify('App', 'resume');
      this.changeState(true);
    }
  }

  /**
   * A question of the system's own lies over the app until it is answered. Android pauses the app under it, though it
   * stays in sight; the app gets the answer before it hears that it goes on.
   */
  async ask<T>(question: () => T | Promise<T>): Promise<T> {
    const isAndroid = this.native.system === 'android';
    if (isAndroid) {
      this.native.notify('App', 'pause');
    } else {
      this.changeState(false);
    }
    try {
      return await question();
    } finally {
      setTimeout(() => (isAndroid ? this.comeBack() : this.changeState(true)));
    }
  }

  /** Something fills the screen, such as the scanner. Android counts that as another app, iOS as a part of this one. */
  async show<T>(act: () => T | Promise<T>): Promise<T> {
    if (this.native.system === 'ios') {
      return act();
    }
    this.leave();
    try {
      return await act();
    } finally {
      setTimeout(() => this.comeBack());
    }
  }

  private changeState(isActive: boolean): void {
    this.native.notify('App', 'appStateChange', { isActive });
  }
}
