import type { Area } from '../core/area.ts';
import { certificates } from './certificates.ts';
import { confirmation } from './confirmation.ts';
import { keyRequests, payControl } from './pay-control.ts';
import { payControlServer } from './pay-control-server.ts';
import { signatures } from './signing.ts';

/** Certificates, and signing by a code or with PayControl. */
export const signing: Area = {
  routes: [certificates, signatures, confirmation, payControl, payControlServer],
  kinds: keyRequests,
};
