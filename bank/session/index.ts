import type { Area } from '../core/area.ts';
import { captcha } from './captcha.ts';
import { logins } from './logins.ts';
import { passwords } from './passwords.ts';
import { pins } from './pins.ts';
import { ping } from './session.ts';

/** Logging in, passwords and PINs. */
export const session: Area = { routes: [ping, captcha, logins, passwords, pins] };
