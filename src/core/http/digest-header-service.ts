import { Injectable, inject } from '@angular/core';
import { merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { trace } from '@/core/logging';
import { CoreSettings } from '@/core/settings';
import { generateSalt, newGuid } from '@/core/utilities';
import { Phone } from '@/platform';
import { Credentials } from './credentials-store';
import { Digest, DigestType } from './digest';

/** Numbers the proofs of this run and marks those of one session with its id. */
@Injectable({ providedIn: 'root' })
export class DigestHeaderService {
  private readonly phone = inject(Phone);
  private count = 0;
  private sessionId = newGuid();

  constructor() {
    const events = inject(GlobalEventService);
    merge(events.onUnauthorize(), events.onEndSession()).subscribe(() => {
      this.sessionId = newGuid();
      trace('перегенерация sessionId: ***');
    });
  }

  create(credentials: Credentials, type: DigestType): Digest {
    const { EncodePasswordToWin1251, NeedEncodeLogin, SendSessionId } = CoreSettings.Instance.CoreOptions;
    return new Digest(credentials, this.phone.device, {
      type,
      count: this.count++,
      cnonce: generateSalt(),
      // An "HDigest" login opens a session, so it can't go without an id.
      sessionId: SendSessionId ? this.sessionId : type === 'HDigest' ? newGuid() : '',
      encodeLogin: NeedEncodeLogin,
      encodeToWin1251: EncodePasswordToWin1251,
    });
  }
}
