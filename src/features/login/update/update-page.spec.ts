import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { Subject } from 'rxjs';
import { Download, Phone } from '@/platform';
import { CheckUpdateService } from '../check-update-service';
import { UpdatePage } from './update-page';

describe('UpdatePage', () => {
  let download: Subject<Download>;
  const phone = {
    files: { download: vi.fn(() => download), open: vi.fn(async () => undefined) },
    application: { exit: vi.fn() },
  };
  const navigation = { navigateRoot: vi.fn() };

  function open(url?: string) {
    vi.clearAllMocks();
    download = new Subject();
    TestBed.configureTestingModule({
      providers: [
        { provide: Phone, useValue: phone },
        { provide: NavController, useValue: navigation },
        {
          provide: CheckUpdateService,
          useValue: { updateCheckResultModel: url && { LatestVersion: '99.0.0', LatestVersionUrl: url } },
        },
      ],
    });
    return TestBed.createComponent(UpdatePage);
  }

  it('shows how much is loaded, installs it and closes the app', async () => {
    const page = open('https://bank.example/новая версия.apk');
    expect(phone.files.download).toHaveBeenCalledWith(
      encodeURI('https://bank.example/новая версия.apk'),
      'velk.apk',
    );
    download.next({ loaded: 100_000, total: 45_500_000 });
    await page.whenStable();
    expect(page.nativeElement.textContent).not.toContain('%');
    download.next({ loaded: 44_499_999, total: 45_500_000 });
    await page.whenStable();
    expect(page.nativeElement.textContent).toMatch(/98 %\s*Загружено 44 mb\s*46 mb/);

    download.next({ loaded: 45_500_000, total: 45_500_000, file: { name: 'velk.apk', path: '', uri: '' } });
    await page.whenStable();
    expect(phone.files.open).toHaveBeenCalledExactlyOnceWith(
      expect.anything(),
      'application/vnd.android.package-archive',
    );
    expect(phone.application.exit).toHaveBeenCalledOnce();
  });

  it('leaves an address alone that is encoded already', () => {
    open('https://bank.example/Vornet%202.apk');
    expect(phone.files.download).toHaveBeenCalledWith('https://bank.example/Vornet%202.apk', 'velk.apk');
  });

  it('says that the download failed, tries again, and lets who has a PIN go on with it', async () => {
    const page = open('https://bank.example/velk.apk');
    const press = (caption: string) =>
      [...page.nativeElement.querySelectorAll('button')]
        .find((one) => one.textContent.includes(caption))
        .click();
    for (const tries of [1, 2]) {
      const failed = download;
      download = new Subject();
      failed.error(new Error('Connection lost'));
      await page.whenStable();
      expect(page.nativeElement.textContent).toContain('Не удалось загрузить файл');
      press('Повторить попытку');
      expect(phone.files.download).toHaveBeenCalledTimes(tries + 1);
    }
    press('Отменить');
    expect(download.observed).toBe(false);
    expect(navigation.navigateRoot).toHaveBeenCalledWith('/');
  });

  it('installs nothing once the user has left the page', () => {
    open('https://bank.example/velk.apk').destroy();
    download.next({ loaded: 1, total: 1, file: { name: 'velk.apk', path: '', uri: '' } });
    expect(phone.files.open).not.toHaveBeenCalled();
  });

  it('leaves at once when nothing was offered', () => {
    open();
    expect(phone.files.download).not.toHaveBeenCalled();
    expect(navigation.navigateRoot).toHaveBeenCalledWith('/account');
  });
});
