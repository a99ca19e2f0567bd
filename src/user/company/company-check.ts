import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { UserService } from './user-service';

/** Whoever saves something asks first whether the bank would still take it for the company that the user sees. */
@Injectable({ providedIn: 'root' })
export class CompanyCheck {
  private readonly userService = inject(UserService);

  /** Fails when it would be another company's. The form stays, for nothing typed may be lost. */
  async requireSame(): Promise<void> {
    const own = this.userService.ActingCompany?.Name;
    // A change of the company drops the question, and it ends without a value: that fails, too.
    const other = await firstValueFrom(this.userService.findCompanyChosenElsewhere()).catch((error) => {
      const failure = ErrorModel.safeCast(error);
      if (failure.StatusCode === 401) {
        // The bank refuses the login: trying again doesn't help.
        throw failure;
      }
      throw Object.assign(failure, {
        ErrorTitle: 'Ничего не сохранено',
        ErrorText: `Банк не сообщил, для какой компании он сейчас сохранит данные: для ${own} или для другой. Попробуйте ещё раз.`,
      });
    });
    if (other) {
      throw ErrorModel.create(
        `Вы перешли к компании ${other.Name} в другом окне или на другом устройстве, поэтому ничего не сохранено. Вернитесь там к компании ${own} и попробуйте ещё раз.`,
        undefined,
        'Выбрана другая компания',
      );
    }
  }
}
