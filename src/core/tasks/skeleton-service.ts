import { Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, map, of, switchMap, timer } from 'rxjs';

/** Whether placeholders stand where the cabinet's content will be. */
@Injectable({ providedIn: 'root' })
export class SkeletonService {
  /** The cabinet says true when it opens and false when it closes. */
  readonly OnInit = new Subject<boolean>();
  /** `Loading` as it changes. */
  readonly OnLoading = new Subject<boolean>();
  /** How long the placeholders stay after the cabinet has opened, in ms. */
  readonly FakeLoadingTime = 2500;

  private readonly loading = signal(true);

  constructor() {
    this.OnInit.pipe(
      switchMap((opened) => (opened ? timer(this.FakeLoadingTime).pipe(map(() => false)) : of(true))),
      takeUntilDestroyed(),
    ).subscribe((loading) => {
      this.loading.set(loading);
      this.OnLoading.next(loading);
    });
  }

  get Loading(): boolean {
    return this.loading();
  }
}
