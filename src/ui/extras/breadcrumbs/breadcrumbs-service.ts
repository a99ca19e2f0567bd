import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRouteSnapshot, NavigationEnd, PRIMARY_OUTLET, Router } from '@angular/router';
import { BehaviorSubject, Subscription, filter, merge, startWith } from 'rxjs';
import { Breadcrumb } from './breadcrumb';

/** The levels of the route that is shown, each named by its data `breadcrumb`: a text or a `Breadcrumb`. */
@Injectable({ providedIn: 'root' })
export class BreadcrumbsService {
  /** The root's level first. A level without a name has an empty label. */
  readonly AllBreadcrumbs = new BehaviorSubject<readonly Breadcrumb[]>([]);

  private readonly router = inject(Router);
  private updates?: Subscription;

  constructor() {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        startWith(undefined),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.loadBreadCrumbs());
    inject(DestroyRef).onDestroy(() => this.updates?.unsubscribe());
  }

  loadBreadCrumbs(): void {
    this.updates?.unsubscribe();
    const trail = trailBelow(this.router.routerState.snapshot.root, '');
    this.updates = merge(...trail.map((step) => step.BreadcrumbUpdated)).subscribe(() =>
      this.AllBreadcrumbs.next(trail),
    );
    this.AllBreadcrumbs.next(trail);
  }
}

function trailBelow(parent: ActivatedRouteSnapshot, parentUrl: string): Breadcrumb[] {
  const level = parent.children.find(({ outlet }) => outlet === PRIMARY_OUTLET);
  if (!level) {
    return [];
  }
  const step = stepOf(level);
  step.Url = [parentUrl, ...level.url.map(({ path }) => path)].join('/');
  return [step, ...trailBelow(level, step.Url)];
}

function stepOf({ routeConfig, data }: ActivatedRouteSnapshot): Breadcrumb {
  // A level inherits the data of those above it, but their names are not its own.
  const isNamed = 'breadcrumb' in { ...routeConfig?.data, ...routeConfig?.resolve };
  const name: unknown = (isNamed && data['breadcrumb']) || '';
  if (name instanceof Breadcrumb) {
    return name;
  }
  if (typeof name === 'string') {
    return new Breadcrumb(name);
  }
  throw new Error(`The breadcrumb of the route "${routeConfig?.path}" is neither a text nor a Breadcrumb`);
}
