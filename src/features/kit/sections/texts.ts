import { Component } from '@angular/core';
import {
  ContragentNameFormatDirective,
  DateFormatPipe,
  FormatPhoneNumberPipe,
  GetCountFormsPipe,
  HighlightPipe,
  InnerLinkComponent,
  TextLineBreakerPipe,
} from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-texts-section',
  imports: [
    ContragentNameFormatDirective,
    DateFormatPipe,
    FormatPhoneNumberPipe,
    GetCountFormsPipe,
    HighlightPipe,
    InnerLinkComponent,
    Sample,
    SectionPage,
    TextLineBreakerPipe,
  ],
  templateUrl: './texts.html',
})
export class TextsSection {
  protected readonly today = new Date();
  protected readonly link = 'Согласен с <a href="https://example.org/rules">условиями обслуживания</a>';
  protected readonly letter = Array.from({ length: 20 }, (_, line) => `Строка письма ${line + 1}`).join('\n');
}
