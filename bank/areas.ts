import { appSettings } from './app-settings.ts';
import type { Area } from './bank.ts';
import { companies } from './companies.ts';
import { dictionaryArea } from './dictionaries.ts';
import { passwords } from './passwords.ts';
import { pins } from './pins.ts';
import { products } from './products.ts';
import { session } from './session.ts';

/** Everything the bank answers, area by area. */
export const areas: Area[] = [appSettings, session, passwords, pins, companies, products, dictionaryArea];
