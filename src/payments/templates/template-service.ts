import { Injectable, inject } from '@angular/core';
import {
  MonoTypeOperatorFunction,
  Observable,
  catchError,
  forkJoin,
  map,
  of,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import {
  ErrorModel,
  ResponseEnvelope,
  confirmAtBank,
  ifNotFound,
  readData,
  requestService,
} from '@/core/http';
import { ApiPaths, SettingsRegistry, TemplateSettings } from '@/core/settings';
import { ServerRecord, asRecords } from '@/core/utilities';
import {
  DocModule,
  DocumentIdentity,
  DocumentModelBase,
  DocumentService,
  DocumentType,
  TemplateDescriptionModel,
  TemplateServiceBase,
  findName,
  toNewDocument,
} from '@/documents';
import type { ConfirmationRequisites } from '@/documents';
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
import { TemplatePlanModel } from './template-plan-model';

const fullList = { key: 'TEMPLATE_LIST_KEY', type: CacheType.Personal };
const plainList = { key: 'TEMPLATE_LIST_WITHOUT_INFO_KEY', type: CacheType.Personal };

interface TemplateRecord {
  id?: string | number;
  name?: string | number;
  image?: string;
}

interface TemplateListAnswer {
  template?: TemplateRecord | TemplateRecord[];
  templateWithImage?: TemplateRecord | TemplateRecord[];
}

type Query = Record<string, string>;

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

  /**
   * All templates with their payments and plans. Those for which the bank has no payment are left out; one whose
   * payment didn't come stays without it, and `getById` asks again.
   */
  getList(params?: Query): Observable<TemplateModel[]> {
    return this.dataService.runCached(fullList, () =>
      this.loadListWithPictures(params).pipe(
        switchMap((templates) => {
          if (
            !templates.length ||
            TemplateSettings.Instance.TemplateOptions.DisabledLoadingDetailsTemplates
          ) {
            return of(templates);
          }
          const complete = templates.map((template) =>
            this.loadDetails(template).pipe(
              catchError((error) => of(ErrorModel.safeCast(error).IsUnanswered ? template : undefined)),
            ),
          );
          return forkJoin(complete).pipe(map((list) => list.filter((template) => template !== undefined)));
        }),
      ),
    );
  }

  /** All templates as the bank lists them: in one request, without their payments. */
  getListWithoutInfo(params?: Query): Observable<TemplateModel[]> {
    return this.dataService.runCached(plainList, () =>
      this.loadRecords(this.endpoints.TemplateGetAll, params).pipe(
        map((records) => records.map((record) => new TemplateModel(record))),
      ),
    );
  }

  override getById(templateId: string, force = false): Observable<TemplateModel | undefined> {
    const known = this.dataService.getCached<TemplateModel[]>(fullList.key);
    return (known ? of(known) : this.getListWithoutInfo()).pipe(
      map((list) => list.find(({ Id }) => Id === templateId)),
      switchMap((template) =>
        template && (force || !template.DocumentDetail || template.IsPlanMissing)
          ? this.loadDetails(template)
          : of(template),
      ),
    );
  }

  /** The template as the bank has it now: a colleague may have changed it since the lists were read. */
  readById(templateId: string): Observable<TemplateModel | undefined> {
    const document = this.documentService.loadDocumentForTemplate(templateId);
    return forkJoin([this.loadRecords(this.endpoints.TemplateGetAll), document]).pipe(
      switchMap(([records, loaded]) => {
        const record = records.find(({ id }) => `${id}` === templateId);
        return record ? this.loadDetails(new TemplateModel(record), of(loaded)) : of(undefined);
      }),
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
    return readProof(answer, 'id').pipe(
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
    const { Id, Name } = description;
    return readData(answer).pipe(
      this.prove((records) => records.some(({ id, name }) => `${id}` === Id && `${name}` === Name)),
      map(() => description),
      // Who got no answer doesn't know either what the bank has now.
      tap({ next: () => this.templateListChange(), error: () => this.templateListChange() }),
    );
  }

  /** Saves the payment of a template anew. The document bears the template's id. */
  updateTemplate(document: DocumentModelBase): Observable<DocumentModelBase> {
    return this.documentService.saveDocument(document.DocType!, document.toDto()).pipe(
      map(() => document),
      tap(() => this.templateListChange()),
    );
  }

  /** Changes the template of a payment for a service. */
  updatePaymentTemplate(body: object): Observable<DocumentIdentity> {
    const url = `${ApiPaths.ClientRestPath}payment_services/update_template`;
    return readData(this.requestService.postLocked<object>(url, body)).pipe(
      map((record) => {
        const sent = new ServerRecord(record);
        const module = findName(DocModule, sent.text('docModule'));
        return new DocumentIdentity(module, findName(DocumentType, sent.text('docType')), sent.text('id'));
      }),
      tap(() => this.templateListChange()),
    );
  }

  /** Changes the template of a transfer to a person. */
  updateP2PTemplate({ Id, DocumentDetail }: TemplateModel): Observable<DocumentModelBase> {
    return Id && DocumentDetail
      ? this.updateTemplate(Object.assign(toNewDocument(DocumentDetail), { Id }))
      : throwError(() => ErrorModel.create('Шаблон не найден'));
  }

  override deleteTemplate(templateId: string): Observable<void> {
    const params = { template_id: templateId };
    return readData(this.requestService.postLocked(this.endpoints.TemplateDelete, {}, { params })).pipe(
      this.prove((records) => !records.some(({ id }) => `${id}` === templateId)),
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
  createAndConfirmRegularTemplate(
    plan: object,
    requisites?: ConfirmationRequisites,
    isStillHere?: () => boolean,
  ): Observable<void> {
    const confirmation = this.confirmationLoop.run({
      title: 'Подтверждение операции',
      requisites,
      ask: () => this.requestPlan(plan),
      check: (request) => this.confirmPlan(request),
      alwaysChecks: true,
      isStillHere,
    });
    return confirmation.pipe(tap(() => this.templateListChange()));
  }

  override deleteRegularTemplate(templateId: string): Observable<void> {
    const params = { template_id: templateId };
    const unknown = 'Удалён ли график автоплатежа, покажет список автоплатежей.';
    const answer = this.requestService.postLocked<{ result?: string; errorMessage?: string }>(
      this.endpoints.TemplateDeletePlan,
      undefined,
      { params },
    );
    return readProof(answer, 'result').pipe(
      map(({ result, errorMessage }) => {
        if (`${result}` !== 'true') {
          throw ErrorModel.create(errorMessage ?? '');
        }
      }),
      confirmAtBank(() => this.loadPlan(templateId).pipe(map(({ Planned }) => !Planned)), {
        notDone: unknown,
        unknown,
      }),
      tap(() => this.templateListChange()),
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

  private loadListWithPictures(params?: Query): Observable<TemplateModel[]> {
    const { TemplateGetAll, TemplateGetAllImg } = this.endpoints;
    const pictures = SettingsRegistry.Instance.TemplateLoadImages
      ? this.loadRecords(TemplateGetAllImg, params, 'templateWithImage')
      : of([]);
    return forkJoin([this.loadRecords(TemplateGetAll, params), pictures]).pipe(
      map(([records, pictured]) =>
        records.map((record) => {
          const image = pictured.find(({ id }) => `${id}` === `${record.id}`)?.image ?? record.image;
          return new TemplateModel({ ...record, image });
        }),
      ),
    );
  }

  /** An answer without content proves no change, so the bank's list has to: without that it is as good as none. */
  private prove<T>(isDone: (records: readonly TemplateRecord[]) => boolean): MonoTypeOperatorFunction<T> {
    return switchMap((data) =>
      (data ?? '') !== ''
        ? of(data)
        : readProof(
            this.requestService.get<TemplateListAnswer>(this.endpoints.TemplateGetAll),
            'template',
          ).pipe(
            map(({ template }) => isDone(asRecords(template))),
            catchError(() => of(false)),
            map((isProved) => {
              if (!isProved) {
                throw new ErrorModel();
              }
              return data;
            }),
          ),
    );
  }

  private loadRecords(
    url: string,
    params?: Query,
    key: keyof TemplateListAnswer = 'template',
  ): Observable<TemplateRecord[]> {
    return readData(this.requestService.get<TemplateListAnswer | null>(url, { params })).pipe(
      map((answer) => asRecords(answer?.[key] ?? answer?.templateWithImage)),
    );
  }

  /** Completes the template itself, so that whoever has it from a list has its payment too. */
  private loadDetails(
    template: TemplateModel,
    payment = this.documentService.loadDocumentForTemplate(template.Id ?? ''),
  ): Observable<TemplateModel> {
    const plan = template.IsPlanned
      ? this.loadPlan(template.Id ?? '').pipe(catchError(() => of(undefined)))
      : of(undefined);
    return forkJoin([payment, plan]).pipe(
      map(([document, loaded]) => {
        template.DocumentDetail = document;
        template.setPlan(loaded);
        return template;
      }),
    );
  }

  private loadPlan(templateId: string): Observable<TemplatePlanModel> {
    const params = { template_id: templateId };
    const answer = this.requestService.getLocked<object | null>(this.endpoints.TemplateGetPlan, { params });
    return readData(answer).pipe(
      map((record) => {
        if (!record) {
          // No answer isn't a template without a plan.
          throw new ErrorModel();
        }
        const plan = new TemplatePlanModel();
        plan.fromDto(record);
        return plan;
      }),
      // What the bank doesn't find, there is not.
      ifNotFound(new TemplatePlanModel()),
    );
  }

  private requestPlan(plan: object): Observable<ConfirmationRequest> {
    const answer = this.requestService.postLocked<PlanRequest>(this.endpoints.TemplateCreateRegular, plan);
    return readProof(answer, 'docId').pipe(
      map(({ docId, confirmData }) => new ConfirmationRequest(docId, confirmData)),
    );
  }

  private confirmPlan(request: ConfirmationRequest): Observable<void> {
    const answer = this.requestService.postLocked<{ confirmResult: ConfirmationAnswer }>(
      this.endpoints.TemplateConfirmRegular,
      undefined,
      { params: toConfirmationCheckDto(request) },
    );
    return readProof(answer, 'confirmResult').pipe(
      map(({ confirmResult }) => applyConfirmationAnswer(request.SecurityModel, confirmResult)),
    );
  }
}

/** The data of an answer that says nothing without `key`: such an answer is as good as none. */
function readProof<T>(answer: Observable<ResponseEnvelope<T>>, key: keyof T): Observable<T> {
  return readData(answer).pipe(
    tap((data) => {
      if ((data?.[key] ?? '') === '') {
        throw new ErrorModel();
      }
    }),
  );
}
