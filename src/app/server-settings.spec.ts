/*
 * Runs `ServerSettings.load` against a fake request service and reads the outcome from the global
 * settings. Those outlive a test, so `beforeEach` writes the starting values again. Each row puts
 * its `answer` in place before loading, and `requested` records the addresses asked for.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { AnonymousRequestService } from '@/core/http';
import { MobileAppOptions, UserSettings, applySettings } from '@/core/settings';
import { ServerSettings } from './server-settings';

describe('the settings of the server', () => {
  const requested: string[] = [];
  let answer: unknown;

  beforeEach(() => {
    requested.length = 0;
    applySettings({ enabledAdditionalSettings: true, settingsEndpoint: '/settings' });
    // The starting values, here and in the next line, differ from what the rows send, so an
    // applied setting can be told from an untouched one.
    applySettings({ mobileSettings: { customLogo: true, mobileVersion: '1.0.0' } });
    applySettings({ user: { basic: { employersIdChatAvailable: ['first'] } } });
    const get = (url: string) => {
      requested.push(url);
      // An `Error` becomes a failed request, anything else the `Data` of a successful one, null
      // included.
      return answer instanceof Error ? throwError(() => answer) : of({ Data: answer });
    };
    TestBed.configureTestingModule({
      providers: [{ provide: AnonymousRequestService, useValue: { get } }],
    });
  });

  // The expected pair is the logo flag, then the employers' ids. In "one part" the ids arrive as
  // undefined, and the value set before must survive that.
  it.each<[string, unknown, unknown[]]>([
    [
      'all',
      { mobileSettings: { customLogo: false }, user: { basic: { employersIdChatAvailable: [] } } },
      [false, []],
    ],
    ['one part', { mobileSettings: { customLogo: false }, user: { basic: {} } }, [false, ['first']]],
    [
      'nothing that concerns the app',
      { user: { basic: { pushEnable: true } }, apiEndpoint: '/x/' },
      [true, ['first']],
    ],
    ['a page instead', '<html></html>', [true, ['first']]],
    ['an empty answer', null, [true, ['first']]],
    ['a failure', new Error('offline'), [true, ['first']]],
  ])('with %s', async (_, given, expected) => {
    answer = given;
    // `firstValueFrom` rejects when nothing is delivered, so this line also proves that `load`
    // delivers after a failure.
    await firstValueFrom(TestBed.inject(ServerSettings).load());
    const { Basic } = UserSettings.Instance;
    expect([MobileAppOptions.Instance.CustomLogo, Basic.EmployersIdChatAvailable]).toEqual(expected);
    // One row sends `pushEnable: true`, which `apply` must not pass on.
    expect(Basic.PushEnable).toBe(false);
    expect(requested).toEqual(['/settings/vornet-settings.json']);
  });

  it.each([{ enabledAdditionalSettings: false }, { settingsEndpoint: '' }])(
    'are not asked for with %j',
    async (off) => {
      // Each row switches off one condition while `beforeEach` has left the other fulfilled, so
      // either alone must prevent the request.
      applySettings(off);
      await firstValueFrom(TestBed.inject(ServerSettings).load());
      expect(requested).toEqual([]);
    },
  );
});
