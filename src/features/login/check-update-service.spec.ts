import { TestBed } from '@angular/core/testing';
import { MobileAppOptions, VERSION } from '@/core/settings';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { CheckUpdateService, findUpdate } from './check-update-service';

const announce = (mobileVersion: string, mobileVersionUrl = 'https://bank.example/velk.apk') =>
  MobileAppOptions.setOptions({ mobileVersion, mobileVersionUrl });

it.each([
  ['1.38.10', true],
  ['1.39.0-beta', true],
  ['1.38.2', false],
  ['1.38.2-beta', false],
  ['1.9.0', false],
  ['the newest', false],
])('the announced version %s is newer than 1.38.2: %s', (version, expected) => {
  announce(version);
  expect(!!findUpdate('1.38.2')).toBe(expected);
});

describe('the offer of a new version', () => {
  const questions: string[] = [];

  function checkOn(system: string): string[] {
    questions.length = 0;
    TestBed.configureTestingModule({
      providers: [
        { provide: Phone, useValue: { system } },
        {
          provide: ModalService,
          useValue: {
            showInTurn: (open: () => void) => open(),
            confirm: ({ yes }: { yes: string }) => void questions.push(yes),
          },
        },
      ],
    });
    TestBed.inject(CheckUpdateService).checkAndShowUrl();
    return questions;
  }

  it.each([
    ['android', 'https://bank.example/velk.apk', ['Скачать']],
    ['android', 'https://bank.example/velk.APK', ['Обновить']],
    ['android', 'https://bank.example/velk.apk?from=app', ['Обновить']],
    ['android', 'market://details?id=velk', ['Обновить']],
    ['android', 'http://bank.example/velk.apk', []],
    ['android', 'market://velk.apk', []],
    ['android', 'javascript:alert(1)', []],
    ['ios', 'https://bank.example/velk.apk', []],
    ['web', 'https://bank.example/velk.apk', []],
  ])('on %s for %s is %j', (system, url, expected) => {
    announce(VERSION.replace(/^\d+/, '99'), url);
    expect(checkOn(system)).toEqual(expected);
  });
});
