/*
 * Starts the app with its real providers and only the HTTP backend replaced, then checks what
 * `StartUp.run` sets going. The settings must be in place before the services are made and `run`
 * is called. The second test fills the app with traces of a user, ends the login and looks for
 * what is left.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { NEVER, lastValueFrom } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { requestService } from '@/core/http';
import { AppService, UserCredentialsService } from '@/core/session';
import { ConnectionLayer, ModalButtonModel, ModalService, NoConnectionNotice } from '@/ui/dialogs';
import { appConfig } from './app-config';
import { applyOwnSettings } from './own-settings';
import { StartUp } from './start-up';

describe('the running app', () => {
  beforeEach(() => {
    applyOwnSettings();
    // The testing backend comes last, because the later provider wins over the one of the app.
    TestBed.configureTestingModule({ providers: [...appConfig.providers, provideHttpClientTesting()] });
    TestBed.inject(StartUp).run();
  });

  it('asks the server for its settings once', () => {
    TestBed.inject(HttpTestingController).expectOne('/settings/vornet-settings.json');
  });

  it('keeps nothing of a user who is logged out', async () => {
    const goTo = vi.spyOn(TestBed.inject(NavController), 'navigateRoot').mockResolvedValue(true);
    const app = TestBed.inject(AppService);
    const question = TestBed.inject(ModalService).showConfirm('Удалить?', new ModalButtonModel('Да'));
    TestBed.inject(NoConnectionNotice).open(() => NEVER);
    app.TouchIdEnabled = true;
    TestBed.inject(UserCredentialsService).set({ login: 'ivanova', password: 'secret' });
    // Nobody answers this request. When it is dropped it completes without a value, and
    // `lastValueFrom` would reject if it had no default.
    const balance = lastValueFrom(TestBed.inject(requestService).get('/api/rest/corp/account'), {
      defaultValue: 'dropped',
    });

    // The event goes out 10 ms later. `leaveCabinet` then runs through in one go before the
    // awaited promise resumes the test, so the checks below need no waiting of their own.
    TestBed.inject(GlobalEventService).unauthorizationEvent();
    expect(await balance).toBe('dropped');
    expect(question.InnerComponent.hostView.destroyed).toBe(true);
    expect(TestBed.inject(ConnectionLayer).isShown).toBe(false);
    expect(app.TouchIdEnabled).toBe(false);
    expect(goTo).toHaveBeenCalledWith('/account');
  });
});
