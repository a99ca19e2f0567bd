import { TestBed } from '@angular/core/testing';
import { ApiPaths, applySettings } from '@/core/settings';
import { LoginFormModel } from './login-form-model';
import { TesterForm } from './tester-form';

it('takes the bank and the user that a tester chooses', () => {
  applySettings({
    apiEndpoint: '/api/',
    defaultLogin: 'ivanova',
    user: {
      testing: {
        onTestMode: true,
        testUsers: [
          { login: 'ivanova', password: 'Vesna2026!', description: '' },
          { login: 'petrov', password: 'Osen2025!', description: '' },
        ],
        testApiEndpoints: [{ path: '/other-bank/', description: '' }],
      },
    },
  });
  const form = TestBed.runInInjectionContext(() => new LoginFormModel());
  const tester = new TesterForm(form);
  expect(tester.TestUsers.getValue()).toBe('ivanova');
  tester.TestApiEndpoint.setValue('/other-bank/');
  tester.TestUsers.setValue('petrov');
  expect([form.Login.getValue(), form.Password.getValue()]).toEqual(['petrov', 'Osen2025!']);
  expect(form.checkValid()).toBe(true);
  expect(ApiPaths.BasePath).toBe('/other-bank/');
  expect(localStorage.getItem('API_END_POINT_KEY')).toBe('/other-bank/');
});
