import { Injectable, inject } from '@angular/core';
import { Observable, catchError, forkJoin, map, of, switchMap, tap } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { TemplateSettings } from '@/core/settings';
import { asList } from '@/core/utilities';
import {
  DocumentModelBase,
  DocumentService,
  TemplateDescriptionModel,
  TemplateServiceBase,
} from '@/documents';
import {
  ConfirmationAnswer,
  ConfirmationData,
  ConfirmationLoop,
  ConfirmationRequest,
  applyConfirmationAnswer,
  toConfirmationCheckDto,
} from '@/signing/confirmation';
import { CacheType, DataService } from '@/user';
import { TemplateModel } from './template-model';

const fullList = { key: 'TEMPLATE_LIST_KEY', type: CacheType.Personal };
const plainList = { key: 'TEMPLATE_LIST_WITHOUT_INFO_KEY', type: CacheType.Personal };

interface TemplateListAnswer {
  template?: object | object[];
  templateWithImage?: object | object[];
}

/** A plan that the bank waits to have confirmed. */
interface PlanRequest {
  docId: string;
  confirmData: ConfirmationData;
}

/** The company's payment templates and the regular payments by them. Failures are `ErrorModel`s, refusals too. */
@Injectable({ providedIn: 'root' })
export class TemplateService extends TemplateServiceBase {
  private readonly requestService = inject(requestService);
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);
  private readonly confirmationLoop = inject(ConfirmationLoop);

  private get endpoints() {
    return TemplateSettings.Instance.EndPoints;
  }

  /** All templates with their payments and plans. Those whose payment can't be read are left out. */
  getList(): Observable<TemplateModel[]> {
    return this.dataService.runCached(fullList, () =>
      this.loadList().pipe(
        switchMap((templates) => {
          if (
            !templates.length ||
            TemplateSettings.Instance.TemplateOptions.DisabledLoadingDetailsTemplates
          ) {
            return of(templates);
          }
          const complete = templates.map((template) =>
            this.loadDetails(template).pipe(catchError(() => of(undefined))),
          );
          return forkJoin(complete).pipe(map((list) => list.filter((template) => template !== undefined)));
        }),
      ),
    );
  }

  /** All templates as the bank lists them: in one request, without their payments. */
  getListWithoutInfo(): Observable<TemplateModel[]> {
    return this.dataService.runCached(plainList, () => this.loadList());
  }

  override getById(templateId: string): Observable<TemplateModel | undefined> {
    const known = this.dataService.getCached<TemplateModel[]>(fullList.key);
    return (known ? of(known) : this.getListWithoutInfo()).pipe(
      map((list) => list.find(({ Id }) => Id === templateId)),
      switchMap((template) =>
        template && !template.DocumentDetail ? this.loadDetails(template) : of(template),
      ),
    );
  }

  /** Keeps a saved payment as a template. */
  createTemplate(
    document: DocumentModelBase,
    description: TemplateDescriptionModel,
  ): Observable<TemplateModel> {
    const params = {
      document_id: document.Id,
      use_default_image: document.DocType === 'doc_service',
    };
    const answer = this.requestService.postLocked<{ id: string | number }>(
      this.endpoints.TemplateCreate,
      description.toDto(),
      { params },
    );
    return readData(answer).pipe(
      map(({ id }) => {
        const template = TemplateModel.fromDocument(document, description);
        template.Id = template.TemplateDescription.Id = `${id}`;
        return template;
      }),
      tap(() => this.templateListChange()),
    );
  }

  changeDescription(description: TemplateDescriptionModel): Observable<TemplateDescriptionModel> {
    const answer = this.requestService.postLocked(
      this.endpoints.TemplateChangeDescription,
      description.toDto(),
    );
    return readData(answer).pipe(
      map(() => description),
      tap(() => this.templateListChange()),
    );
  }

  override deleteTemplate(templateId: string): Observable<void> {
    const params = { template_id: templateId };
    return readData(this.requestService.postLocked(this.endpoints.TemplateDelete, {}, { params })).pipe(
      map(() => {
        const known = this.dataService.getCached<TemplateModel[]>(fullList.key);
        if (known) {
          // The others are as they were: a list on the page needn't load again.
          this.dataService.dataChange(plainList.key);
          this.dataService.setCached(
            fullList,
            known.filter(({ Id }) => Id !== templateId),
          );
        } else {
          this.templateListChange();
        }
      }),
    );
  }

  /** Asks the bank for regular payments (`TemplatePlanModel.toDto`). Ends without a value when the user gives up. */
  createAndConfirmRegularTemplate(plan: object): Observable<void> {
    const confirmation = this.confirmationLoop.run({
      title: 'Подтверждение операции',
      ask: () => this.requestPlan(plan),
      check: (request) => this.confirmPlan(request),
      alwaysChecks: true,
    });
    return confirmation.pipe(tap(() => this.templateListChange()));
  }

  override deleteRegularTemplate(templateId: string): Observable<void> {
    const params = { template_id: templateId };
    const answer = this.requestService.postLocked<{ result?: string; errorMessage?: string }>(
      this.endpoints.TemplateDeletePlan,
      undefined,
      { params },
    );
    return readData(answer).pipe(
      map(({ result, errorMessage }) => {
        if (`${result}` !== 'true') {
          throw ErrorModel.create(errorMessage ?? '');
        }
        this.templateListChange();
      }),
    );
  }

  override templateListChange(): void {
    this.dataService.dataChange([plainList.key, fullList.key]);
  }

  /** Tells when the full list has changed. */
  onTemplateChange(): Observable<unknown> {
    return this.dataService.onDataChange(fullList.key);
  }

  onTemplateWithoutInfoChange(): Observable<unknown> {
    return this.dataService.onDataChange(plainList.key);
  }

  private loadList(): Observable<TemplateModel[]> {
    return readData(this.requestService.get<TemplateListAnswer | null>(this.endpoints.TemplateGetAll)).pipe(
      map((answer) =>
        asList(answer?.template ?? answer?.templateWithImage).map((record) => new TemplateModel(record)),
      ),
    );
  }

  /** Completes the template itself, so that whoever has it from a list has its payment too. */
  private loadDetails(template: TemplateModel): Observable<TemplateModel> {
    const id = template.Id ?? '';
    const plan = template.IsPlanned ? this.loadPlan(id).pipe(catchError(() => of(undefined))) : of(undefined);
    return forkJoin([this.documentService.loadDocumentForTemplate(id), plan]).pipe(
      map(([document, record]) => {
        template.DocumentDetail = document;
        template.Plan.fromDto(record ?? {});
        return template;
      }),
    );
  }

  private loadPlan(templateId: string): Observable<object> {
    const params = { template_id: templateId };
    return readData(this.requestService.getLocked<object>(this.endpoints.TemplateGetPlan, { params }));
  }

  private requestPlan(plan: object): Observable<ConfirmationRequest> {
    const answer = this.requestService.postLocked<PlanRequest>(this.endpoints.TemplateCreateRegular, plan);
    return readData(answer).pipe(
      map(({ docId, confirmData }) => new ConfirmationRequest(docId, confirmData)),
    );
  }

  private confirmPlan(request: ConfirmationRequest): Observable<void> {
    const answer = this.requestService.postLocked<{ confirmResult: ConfirmationAnswer }>(
      this.endpoints.TemplateConfirmRegular,
      undefined,
      { params: toConfirmationCheckDto(request) },
    );
    return readData(answer).pipe(
      map(({ confirmResult }) => applyConfirmationAnswer(request.SecurityModel, confirmResult)),
    );
  }
}
