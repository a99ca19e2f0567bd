import { TestBed } from '@angular/core/testing';
import { AppComponent } from './app.component';
import { appConfig } from './app.config';

it('starts', () => {
  TestBed.configureTestingModule({ providers: appConfig.providers });
  expect(TestBed.createComponent(AppComponent).nativeElement.querySelector('ion-app')).toBeTruthy();
});
