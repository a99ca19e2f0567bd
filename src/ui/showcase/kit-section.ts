import { Type } from '@angular/core';
import { Routes } from '@angular/router';

/** A screen of the developers' kit: a component of its own, with every piece of a family in all its states. */
export interface KitSection {
  path: string;
  title: string;
  load: () => Promise<Type<unknown>>;
  /** For a section with an outlet of its own. */
  loadChildren?: () => Promise<Routes>;
}
