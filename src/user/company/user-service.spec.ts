/*
 * Checks how UserService keeps the company, the cache and the requests in step, with a bank that
 * answers only when a test says so. OpenRequests takes the place of the request service; a test
 * calls the service, looks at which requests are open, answers them in the order it wants to try,
 * and reads the outcome from the array that `follow` fills. Most of the cases start from `enter`,
 * after which '1' is active and '2' is the other company. Nothing waits for real time, so the
 * order of the lines is the order of events.
 */
import { HttpHeaders } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { AsyncSubject, Observable } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { CredentialsStore, ResponseEnvelope, requestService } from '@/core/http';
import { AppEnvironment, AppType, AuthType, ClientType, UserSettings, applySettings } from '@/core/settings';
import { CacheType, DataService } from '../cache/data-service';
import { UserService } from './user-service';

/** Requests that stay open until the test answers them. */
class OpenRequests {
  /**
   * Oldest first. A request stands here from the moment it is sent until it is answered or
   * dropped.
   */
  private open: { request: string; answer: AsyncSubject<ResponseEnvelope> }[] = [];

  get = (url: string) => this.send('GET', url);
  put = (url: string) => this.send('PUT', url);
  /**
   * Completes without a value, so whoever listens to a dropped request sees just 'end'. The list
   * is emptied first, which leaves requests sent in reaction untouched.
   */
  unsub = () => this.open.splice(0).forEach(({ answer }) => answer.complete());

  get urls(): string[] {
    return this.open.map(({ request }) => request);
  }

  answer(request: string, Data: unknown): void {
    const index = this.urls.indexOf(request);
    // Has to fail before the splice: with an index of -1 that would take the last open request and
    // answer the wrong one.
    expect(this.urls).toContain(request);
    // Off the list before the answer goes out, because the service may call `unsub` or send new
    // requests while it handles the answer.
    const [{ answer }] = this.open.splice(index, 1);
    // Refusals come with status 200 too; only `errorCode` in the data tells them apart. An
    // AsyncSubject holds the value back until `complete`.
    answer.next({ StatusCode: 200, Headers: new HttpHeaders(), Data });
    answer.complete();
  }

  private send(method: string, url: string): Observable<ResponseEnvelope> {
    const answer = new AsyncSubject<ResponseEnvelope>();
    // Recorded when the method is called, even if nobody subscribes. The name is what follows
    // '/corp/'; a url without that part stays whole.
    this.open.push({ request: `${method} ${url.split('/corp/').pop()}`, answer });
    return answer;
  }
}

/**
 * The flag goes out as the text 'true' or 'false', not as a boolean.
 */
const company = (id: string, active = false) => ({ id, name: `ООО ${id}`, active: `${active}` });
const refusal = { errorCode: '2101', errorText: 'Нельзя' };
const companiesOf = (active: string) => ({ company: ['1', '2'].map((id) => company(id, id === active)) });

let bank: OpenRequests;
let user: UserService;
let data: DataService;

beforeEach(() => {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  // With the switch off the list alone decides which company is active, and a single 'GET company'
  // is enough.
  applySettings({ apiEndpoint: '/api/', user: { basic: { specifyGetActiveCompany: false } } });
  bank = new OpenRequests();
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: bank },
      { provide: CredentialsStore, useValue: {} },
    ],
  });
  user = TestBed.inject(UserService);
  data = TestBed.inject(DataService);
});

/** What becomes of a stream. */
function follow<T>(stream: Observable<T>) {
  // Returned at once and filled later, so a test can read the same array again after each answer.
  const events: unknown[] = [];
  stream.subscribe({
    next: (value) => events.push(value),
    error: ({ ErrorText }) => events.push(`failed: ${ErrorText}`),
    complete: () => events.push('end'),
  });
  return events;
}

/** The companies are known, and the first is active. */
function enter(): void {
  user.getCompanies().subscribe();
  bank.answer('GET company', companiesOf('1'));
}

it('finds out the company before it asks for anything that belongs to one', () => {
  const organization = follow(user.getOrganization());
  // The organization is cached apart for each company, so its request has to wait until the list
  // has given the key.
  expect(bank.urls).toEqual(['GET company']);
  bank.answer('GET company', companiesOf('2'));
  bank.answer('GET client_info/organization', { shortName: 'ООО 2', INN: '7709123453' });
  expect(data.getPersonalKey()).toBe('2');
  expect(organization).toEqual([expect.objectContaining({ ShortName: 'ООО 2', IsBlocked: false }), 'end']);
  expect(user.Organization?.INN).toBe('7709123453');
});

it('finds out the company anew for the next user', () => {
  // Faked before the event, so that timers it starts are run by the ten milliseconds below.
  vi.useFakeTimers();
  enter();
  TestBed.inject(GlobalEventService).unauthorizationEvent();
  vi.advanceTimersByTime(10);
  vi.useRealTimers();
  user.getOrganization();
  expect(bank.urls).toEqual(['GET company']);
});

it('takes the bank at its word about the active company, whatever the list says', () => {
  applySettings({ user: { basic: { specifyGetActiveCompany: true } } });
  const companies = follow(user.getCompanies());
  bank.answer('GET company', companiesOf('1'));
  // Both answers are needed before the list is delivered. The list marks '1', this one names '2',
  // and '2' wins.
  bank.answer('GET company/active', company('2'));
  expect(companies[0]).toMatchObject([
    { Id: '1', Name: 'ООО 1', Active: false },
    { Id: '2', Name: 'ООО 2', Active: true },
  ]);
  expect(data.getPersonalKey()).toBe('2');
});

it('reads a company that comes alone, and keeps the known one when none is marked', () => {
  enter();
  const companies = follow(user.getCompanies(true));
  // An object instead of an array, with `active` 'false'. No id comes from it, so the key '1'
  // known from `enter` marks the company.
  bank.answer('GET company', { company: company('1') });
  expect(companies[0]).toMatchObject([{ Id: '1', Name: 'ООО 1', Active: true }]);
});

describe('when the user changes the company', () => {
  beforeEach(() => enter());

  it('leaves nothing of the former one, however late its answers come', () => {
    const former = follow(user.getOrganization());
    user.getCompanies().subscribe();
    const change = follow(user.changeCompany('2'));
    const meanwhile = follow(user.getOrganization());
    bank.answer('GET client_info/organization', { shortName: 'ООО 1' });
    // While the change is open there is no personal key, so the late answer can't show up as the
    // active company's.
    expect(user.Organization).toBeUndefined();

    bank.answer('PUT company/change_active/2', {});
    expect(change).toEqual([undefined, 'end']);
    expect(former).toHaveLength(2);
    // `meanwhile` waited for the change and asks only now. Had the key changed before the old
    // requests were dropped, this one would have been dropped with them.
    expect(bank.urls).toEqual(['GET client_info/organization']);
    bank.answer('GET client_info/organization', { shortName: 'ООО 2' });
    expect(meanwhile[0]).toMatchObject({ ShortName: 'ООО 2' });
    expect(user.Organization?.ShortName).toBe('ООО 2');
  });

  it('drops the requests that are on their way', () => {
    const uncached = follow(bank.get('corp/statement'));
    user.changeCompany('2');
    bank.answer('PUT company/change_active/2', {});
    expect(uncached).toEqual(['end']);
  });

  it('announces it when everything already belongs to the new one', () => {
    const seen: unknown[] = [];
    TestBed.inject(GlobalEventService)
      .onSetCompany()
      .subscribe(() => {
        // Key and list must both be up to date before the event; the list comes from the cache, so
        // both values are there at once.
        seen.push(data.getPersonalKey());
        user.getCompanies().subscribe((companies) => seen.push(companies.find(({ Active }) => Active)?.Id));
      });
    user.changeCompany('2');
    expect(seen).toEqual([]);
    bank.answer('PUT company/change_active/2', {});
    expect(seen).toEqual(['2', '2']);
  });

  it('stays with the former one when the bank refuses', () => {
    data.setCached({ key: 'BALANCES', type: CacheType.Personal }, 100);
    const change = follow(user.changeCompany('2'));
    bank.answer('PUT company/change_active/2', refusal);
    // After a refusal the service asks for the list again. Here it still marks '1', so the refusal
    // is passed on and the cached 100 remains.
    bank.answer('GET company', companiesOf('1'));
    expect(change).toEqual(['failed: Нельзя']);
    expect([data.getPersonalKey(), data.getCached('BALANCES')]).toEqual(['1', 100]);
  });

  it('follows the bank when it changed the company in spite of an error', () => {
    const announced = vi.fn();
    TestBed.inject(GlobalEventService).onSetCompany().subscribe(announced);
    const change = follow(user.changeCompany('2'));
    bank.answer('PUT company/change_active/2', refusal);
    bank.answer('GET company', companiesOf('2'));
    expect(change).toEqual([undefined, 'end']);
    expect(data.getPersonalKey()).toBe('2');
    // Reading the list sets the key without an event; only entering the company announces it, and
    // that happens once.
    expect(announced).toHaveBeenCalledOnce();
  });

  it('reads all anew for the one that shows, which another window may have left meanwhile', () => {
    // Stands for data that came under the key '1' after another window had moved on to '2'.
    data.setCached({ key: 'ACCOUNTS', type: CacheType.Personal }, 'of 2');
    user.changeCompany('1');
    bank.answer('PUT company/change_active/1', {});
    expect([data.getPersonalKey(), data.getCached('ACCOUNTS')]).toEqual(['1', undefined]);
  });

  it('takes one change at a time', () => {
    user.changeCompany('2');
    expect(follow(user.changeCompany('1'))).toEqual(['end']);
    expect(bank.urls).toEqual(['PUT company/change_active/2']);
  });
});

it.each([
  ['the list', companiesOf('2'), 'ООО 2'],
  ['the active one alone', company('2'), 'ООО 2'],
  ['the shown one alone', company('1'), undefined],
  ['none', {}, 'failed'],
])('finds out which company was chosen elsewhere when the bank sends %s', (_, answer, name) => {
  // Two companies are needed: with fewer there is no acting company, and the search ends with
  // undefined without asking.
  enter();
  const chosen = vi.fn();
  user.findCompanyChosenElsewhere().subscribe({
    next: (other) => chosen(other?.Name),
    error: () => chosen('failed'),
  });
  const hasList = 'company' in answer;
  bank.answer('GET company', hasList ? answer : refusal);
  // Only a refused list leads to the second question. An answer without an id, as in the last row,
  // counts as a failure, not as "no change".
  if (!hasList) {
    bank.answer('GET company/active', answer);
  }
  expect(chosen).toHaveBeenCalledExactlyOnceWith(name);
});

it('knows a blocked company from a refusal', () => {
  enter();
  const code = UserSettings.Instance.Basic.OrganizationBlockedCode;
  const block = { blockTypeCaption: 'Арест' };
  const blocked = follow(user.getOrganization());
  // The code is sent as text and compared as a number. The lone block object must come out as a
  // list.
  bank.answer('GET client_info/organization', { errorCode: `${code}`, INN: '1', blockInfos: block });
  expect(blocked[0]).toMatchObject({ IsBlocked: true, INN: '1', BlockInfos: [block] });

  // Forced, since the blocked company is already cached. The old entry goes before the bank is
  // asked, so a refusal leaves none.
  const refused = follow(user.getOrganization(true));
  bank.answer('GET client_info/organization', refusal);
  expect(refused).toEqual(['failed: Нельзя']);
  expect(user.Organization).toBeUndefined();
});

it.each([
  ['1024', 'KB', 1],
  ['5', 'MB', 5],
  ['2', 'GB', 2048],
  ['7', '', undefined],
])('reads a limit of %s %s for files', (size, unit, megabytes) => {
  enter();
  const settings = follow(user.getDocSettingsServicesUL());
  bank.answer('GET system/property', { 'ATTACH/MAX_TOTAL_SIZE': size, 'ATTACH/FILESIZE_UNIT': unit });
  // In megabytes: 1024 KB is 1 and 2 GB is 2048. Without a unit the limit is undefined, and the
  // app's own one then holds.
  expect(settings[0]).toMatchObject({ fileSize: megabytes });
});
