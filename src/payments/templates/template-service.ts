import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defer, filter, forkJoin, map, of, switchMap, tap } from 'rxjs';
import { ErrorCodeKind, ErrorModel, readData, requestService } from '@/core/http';
import { TemplateSettings } from '@/core/settings';
import { asList } from '@/core/utilities';
import {
  DocumentModelBase,
  DocumentService,
  TemplateDescriptionModel,
  TemplateServiceBase,
} from '@/documents';
import {
  CodeDialogService,
  ConfirmationAnswer,
  ConfirmationData,
  OtpSecurityModel,
  SecurityModel,
  applyConfirmationAnswer,
  readConfirmation,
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
  private readonly codeDialogService = inject(CodeDialogService);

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
    return this.requestPlan(plan).pipe(
      switchMap((request) => {
        const model = readConfirmation(request.confirmData);
        return model.NeedUserInput
          ? this.askForCode(plan, request, model)
          : this.confirmAtOnce(request, model);
      }),
      filter(Boolean),
      map(() => this.templateListChange()),
    );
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

  private requestPlan(plan: object): Observable<PlanRequest> {
    return readData(this.requestService.postLocked<PlanRequest>(this.endpoints.TemplateCreateRegular, plan));
  }

  private askForCode(plan: object, first: PlanRequest, model: SecurityModel): Observable<boolean> {
    let request = first;
    return this.codeDialogService.ask({
      title: 'Подтверждение операции',
      model,
      check: (entered) =>
        this.confirmPlan(request, entered).pipe(
          tap((isRight) => {
            if (!isRight && (entered.IsBlocked || entered.LeftAttempts === 0)) {
              const reason = entered.IsBlocked && entered.ErrorText;
              throw ErrorModel.create(reason || 'Заблокирован', ErrorCodeKind.UserBlocked);
            }
          }),
        ),
      renew: () =>
        this.requestPlan(plan).pipe(
          map((renewed) => {
            request = renewed;
            return readConfirmation(renewed.confirmData);
          }),
        ),
    });
  }

  private confirmAtOnce(request: PlanRequest, model: SecurityModel): Observable<true> {
    return this.confirmPlan(request, model).pipe(
      map((isDone) => {
        if (!isDone) {
          throw ErrorModel.create(model.ErrorText ?? '');
        }
        return true;
      }),
    );
  }

  /** Whether the bank accepts the code; its answer goes into the model. */
  private confirmPlan({ docId }: PlanRequest, model: SecurityModel): Observable<boolean> {
    const params = {
      docId,
      type: model.Type,
      result: model.Input,
      token_id: model instanceof OtpSecurityModel ? model.SelectedToken?.Id : undefined,
    };
    const answer = defer(() =>
      this.requestService.postLocked<{ confirmResult: ConfirmationAnswer }>(
        this.endpoints.TemplateConfirmRegular,
        undefined,
        { params },
      ),
    );
    return readData(answer).pipe(
      map(({ confirmResult }) => {
        applyConfirmationAnswer(model, confirmResult);
        return model.Success;
      }),
    );
  }
}
