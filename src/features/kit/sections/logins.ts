/*
 * Walks through two ways of logging in by hand, a bank session and tokens from the identity
 * server, one button per step. Every step is a function returning an observable, and `run` turns
 * its end into a line of text. The steps lean on state kept by the services and by the static
 * options, so their order matters to the user: a login comes before a request, and closing or
 * revoking comes last. Both groups use the same test user and the same company address.
 */
import { Component, inject, signal } from '@angular/core';
import { Observable, defaultIfEmpty, map } from 'rxjs';
import { AuthEndpointOptions, ErrorModel, ResponseEnvelope, readData } from '@/core/http';
import { GrantType, IdentityOptions, TokenRequestService } from '@/core/identity';
import { SessionRequestService } from '@/core/session-requests';
import { UserSettings } from '@/core/settings';
import { asList } from '@/core/utilities';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

/** Ends with a text of its own, or with anything else for plain success. */
type Step = () => Observable<unknown>;

@Component({
  selector: 'vn-logins-section',
  imports: [Sample, SectionPage, UiButtonComponent],
  template: `
    <vn-section title="Другие способы входа">
      <p role="status">{{ outcome() }}</p>
      @for (group of groups; track group.title) {
        <vn-sample [title]="group.title">
          <div class="stack">
            @for (step of group.steps; track step[0]) {
              <vn-ui-button type="secondary" (onClick)="run(step[0], step[1])">{{ step[0] }}</vn-ui-button>
            }
          </div>
        </vn-sample>
      }
    </vn-section>
  `,
})
export class LoginsSection {
  protected readonly outcome = signal('Входит первый из тестовых пользователей.');
  /**
   * The functions refer to services injected below, which is fine because they run only on a
   * click. The text of a step is also its tracking key and its prefix in the outcome.
   */
  protected readonly groups: { title: string; steps: [string, Step][] }[] = [
    {
      title: 'Сессия в банке',
      steps: [
        ['Войти с Basic', () => this.openSession(new AuthEndpointOptions())],
        ['Войти с HDigest', () => this.openSession(new AuthEndpointOptions('HDigest'))],
        ['Запрос в сессии', () => countCompanies(this.session.get(this.companies))],
        ['Закрыть сессию', () => this.session.logout()],
      ],
    },
    {
      title: 'Токены сервера идентификации',
      steps: [
        ['Токен по паролю', () => this.tokens.getLPToken(this.user)],
        ['Токен по логину сессии', () => this.logInBy('vn')],
        ['Токен от имени банка', () => this.logInBy('on_behalf_of')],
        ['Запрос с токеном', () => countCompanies(this.tokens.testApiRequest(this.companies))],
        ['Отозвать токен', () => this.tokens.revokeToken()],
      ],
    },
  ];

  private readonly session = inject(SessionRequestService);
  private readonly tokens = inject(TokenRequestService);
  private readonly user = UserSettings.Instance.Testing.TestUsers[0];
  private readonly companies = UserSettings.Instance.EndPoints.GetCompany;

  protected run(name: string, step: Step): void {
    const tell = (text: string) => this.outcome.set(`${name}: ${text}`);
    tell('…');
    // A step that completes without a value is treated as false, so the line can't hang on '…'
    // after an empty end.
    step()
      .pipe(defaultIfEmpty(false))
      .subscribe({
        // A string is shown as it is, such as 'компаний 3'. False reads as not done, and anything
        // else, undefined included, as done.
        next: (result) =>
          tell(typeof result === 'string' ? result : result === false ? 'не выполнено' : 'готово'),
        error: (error) => tell(ErrorModel.safeCast(error).ErrorText ?? 'отказ'),
      });
  }

  private openSession(options: AuthEndpointOptions): Observable<boolean> {
    // The options have to be in place before `authenticate`, since that call is given only the
    // user.
    this.session.refreshOptions(options);
    return this.session.authenticate(this.user);
  }

  private logInBy(grant_type: GrantType): Observable<boolean> {
    // The grant type is set through a static method, not passed to `login`, so the choice isn't
    // tied to this one call.
    IdentityOptions.setOptions({ grant_type });
    return this.tokens.login();
  }
}

/**
 * `company` is optional and of unknown type, so `asList` brings it to a list before the count is
 * taken.
 */
function countCompanies(answer: Observable<ResponseEnvelope<{ company?: unknown }>>): Observable<string> {
  return readData(answer).pipe(map(({ company }) => `компаний ${asList(company).length}`));
}
