import { TestBed } from '@angular/core/testing';
import { FileShareService } from '@/core/files';
import { ChatLineComponent } from './chat-line';

it.each([
  ['https://chat.example/small.png', 'https://chat.example/small.png'],
  ['file:///data/secret.png', undefined],
  ['/api/rest/corp/logout', undefined],
  ['data:image/svg+xml,<svg/>', undefined],
])('takes the preview %s only from the web', (thumbUrl, shown) => {
  TestBed.configureTestingModule({ providers: [{ provide: FileShareService, useValue: {} }] });
  const line = TestBed.createComponent(ChatLineComponent);
  const message = { id: '1', timestamp: 0, text: 'чек.png', url: 'https://chat.example/1', thumbUrl };
  line.componentRef.setInput('message', message);
  line.detectChanges();
  const button = (line.nativeElement as HTMLElement).querySelector('button')!;
  expect(button.querySelector('img')?.src).toBe(shown);
  expect(button.textContent.trim()).toBe(shown ? '' : 'чек.png');
});
