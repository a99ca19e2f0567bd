import { Injectable, signal } from '@angular/core';

/** What is going on with the products, for views that show a loader meanwhile. Templates follow it. */
@Injectable({ providedIn: 'root' })
export class ProductFlags {
  private readonly isReloading = signal(false);
  private readonly isRenamingCredit = signal(false);
  private readonly renamedId = signal<string | undefined>(undefined);
  private readonly loadingIds = signal<Readonly<Record<string, boolean | undefined>>>({});

  /** A list has changed and hasn't been read again, or a credit is being renamed. */
  getFlagLoader(): boolean {
    return this.isReloading() || this.isRenamingCredit();
  }

  setFlagLoader(on: boolean): void {
    this.isReloading.set(on);
  }

  setFlagCredit(on: boolean): void {
    this.isRenamingCredit.set(on);
  }

  /** This is the product that was renamed last. */
  checkChangeCardTitle(id: string): boolean {
    return this.renamedId() === id;
  }

  setChangeCardTitle(on = false, id?: string): void {
    this.renamedId.set(on ? id : undefined);
  }

  getLoadingById(id: string): boolean {
    return !!this.loadingIds()[id];
  }

  setLoadingById(id: string, loading: boolean): void {
    this.loadingIds.update((ids) => ({ ...ids, [id]: loading }));
  }
}
