import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { HistoryOrderSuccessComponent } from '@/history/views';
import { ContentComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { DepositProgramService } from '../catalogue/deposit-program-service';

/** What came of the application `:docId` under the program `:id`. It stands without the program's description too. */
@Component({
  selector: 'vn-deposit-create-success-page',
  imports: [ContentComponent, HistoryOrderSuccessComponent],
  template: `
    <vn-content hideBg>
      <history-order-success [options]="successOptions()" (toCabinet)="goToMainPage()" />
    </vn-content>
  `,
})
export class DepositCreateSuccessPage {
  protected readonly successOptions = computed(() => ({
    order: new DocumentIdentity('qorsaul', 'request_open_contr', this.params['docId']),
    title: 'Заявка создана',
    description: this.program.value()?.Description,
  }));

  private readonly params = routeParameters().params;
  private readonly navigation = inject(NavController);
  private readonly programService = inject(DepositProgramService);
  private readonly program = new CompanyData({
    load: () => this.programService.getDepositProgramById(this.params['id'] ?? ''),
  });

  protected goToMainPage(): void {
    void this.navigation.navigateRoot('/cabinet');
  }
}
