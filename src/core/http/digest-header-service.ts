import { Injectable, inject } from '@angular/core';
import { merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CoreSettings } from '@/core/settings';
import { generateSalt, newGuid } from '@/core/utilities';
import { Phone } from '@/platform';
import { Credentials } from './credentials-store';
import { Digest } from './digest';

/** Numbers the proofs of this run and marks those of one session with its id. */
@Injectable({ providedIn: 'root' })
export class DigestHeaderService {
  private readonly phone = inject(Phone);
  private count = 0;
  private sessionId = newGuid();

  constructor() {
    const events = inject(GlobalEventService);
    merge(events.onUnauthorize(), events.onEndSession()).subscribe(() => (this.sessionId = newGuid()));
  }

  create(credentials: Credentials): Digest {
    const { NeedEncodeLogin, SendSessionId } = CoreSettings.Instance.CoreOptions;
    return new Digest(credentials, this.phone.device, {
      count: this.count++,
      cnonce: generateSalt(),
      sessionId: SendSessionId ? this.sessionId : '',
      encodeLogin: NeedEncodeLogin,
    });
  }
}
