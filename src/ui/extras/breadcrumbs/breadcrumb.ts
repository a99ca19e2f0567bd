import { Observable, Subject, of } from 'rxjs';

/** A step of the trail. A page that learns its name late, such as a template's, keeps one and sets its `Label`. */
export class Breadcrumb {
  readonly BreadcrumbUpdated = new Subject<void>();

  constructor(
    private label = '',
    private url = '',
  ) {}

  get Label(): string {
    return this.label;
  }

  set Label(label: string) {
    this.label = label;
    this.BreadcrumbUpdated.next();
  }

  /** The path from the root down to this step, without the query. */
  get Url(): string {
    return this.url;
  }

  set Url(url: string) {
    this.url = url;
    this.BreadcrumbUpdated.next();
  }

  /** For a route: `resolve: { breadcrumb: () => step.resolve() }`. */
  resolve(): Observable<Breadcrumb> {
    return of(this);
  }
}
