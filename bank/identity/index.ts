import type { Area } from '../core/area.ts';
import { sessionLogin } from './session-login.ts';
import { tokens } from './tokens.ts';

/** The ways in besides a proof for each request: a session at the bank, and the tokens of an identity server. */
export const identity: Area = { routes: [sessionLogin, tokens] };
