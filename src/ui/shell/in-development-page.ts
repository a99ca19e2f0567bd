import { Component } from '@angular/core';
import { ContentComponent, PageContentComponent } from './content';
import { NavbarComponent } from './navbar';

/** Stands in for a section that isn't built yet. */
@Component({
  selector: 'vn-in-development-page',
  imports: [ContentComponent, NavbarComponent, PageContentComponent],
  templateUrl: './in-development-page.html',
  styleUrl: './in-development-page.css',
})
export class InDevelopmentPage {}
