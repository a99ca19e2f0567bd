import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, signal } from '@angular/core';
import { ModalLayerComponent, ModalService } from '@/ui/dialogs';
import { ContragentNameFormatDirective, IconComponent } from '@/ui/kit';
import { SkeletonComponent } from '@/ui/shell';
import { BlockInfoService } from '../block-info/block-info-service';
import { CompanyData } from '../cache/company-data';
import { DataService } from '../cache/data-service';
import type { Company } from './company';
import { UserService } from './user-service';

/** For whom the user acts, and the way to their other companies. It stands on the dark head of a page. */
@Component({
  selector: 'user-info',
  imports: [
    ContragentNameFormatDirective,
    IconComponent,
    ModalLayerComponent,
    NgTemplateOutlet,
    SkeletonComponent,
  ],
  templateUrl: './user-info.html',
  styleUrl: './user-info.css',
})
export class UserInfoComponent {
  private readonly dataService = inject(DataService);
  private readonly userService = inject(UserService);
  private readonly modalService = inject(ModalService);
  private readonly organization = new CompanyData({ load: () => this.userService.getOrganization() });
  private readonly employee = new CompanyData({ load: () => this.userService.getEmployee() });
  private readonly companyList = new CompanyData({ load: () => this.userService.getCompanies() });

  protected readonly companies = computed(() => this.companyList.value() ?? []);
  protected readonly title = computed(() => {
    const organization = this.organization.value();
    if (organization?.IsBlocked) {
      return 'Компания заблокирована';
    }
    // Neither a failure nor an answer without a name hides for whom the user acts.
    const isAnswered = organization ?? this.organization.error();
    const listed = this.companies().find(({ Id }) => Id === this.dataService.getPersonalKey())?.Name;
    return isAnswered ? organization?.ShortName || listed || organization?.FullName || 'Компания' : undefined;
  });
  /** The user, or which of their companies is blocked. */
  protected readonly subtitle = computed(() => {
    const organization = this.organization.value();
    return organization?.IsBlocked ? organization.ShortName : this.employee.value()?.FullName;
  });
  protected readonly choosing = signal(false);
  /** After a failed switch none of the companies is marked as the chosen one. */
  protected readonly switched = signal(true);

  constructor() {
    const blockInfoService = inject(BlockInfoService);
    // Whoever comes back isn't told again of blocks that are the same.
    const blocks = computed(() => this.organization.value()?.BlockInfos ?? [], {
      equal: (a, b) => JSON.stringify(a) === JSON.stringify(b),
    });
    effect(() => blockInfoService.createBlockInfoModal(blocks()));
  }

  protected toggleCompany({ Id }: Company): void {
    this.choosing.set(false);
    this.userService.changeCompany(Id).subscribe({
      next: () => this.switched.set(true),
      error: (error: unknown) => {
        this.switched.set(false);
        this.modalService.showError(error);
      },
    });
  }
}
