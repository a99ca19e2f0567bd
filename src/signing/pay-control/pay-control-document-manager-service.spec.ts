import { TestBed } from '@angular/core/testing';
import { PayControlDocumentManagerService } from './pay-control-document-manager-service';
import { KeyAccess, PayControlPluginService } from './pay-control-plugin-service';
import { PayControlKeyManagerService } from './pay-control-key-manager-service';

/** What waits at the PayControl server. */
let waiting: string[];
let access: KeyAccess | undefined;
/** What happens while the first of them is read. */
let meanwhile: (() => void) | undefined;
let manager: PayControlDocumentManagerService;

beforeEach(() => {
  waiting = ['1', '2'];
  access = { keyPassword: 'x', userId: 'anna' };
  const plugin = {
    getTransactionsList: async () => [...waiting],
    getTransactionData: async (_access: KeyAccess, id: string) => {
      meanwhile?.();
      meanwhile = undefined;
      return `Платёж № ${id}`;
    },
    confirmOnline: async (_access: KeyAccess, id: string) => {
      if (id !== '1') {
        throw new Error('no answer');
      }
      waiting.shift();
    },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: PayControlKeyManagerService, useValue: { getPayControlReqv: async () => access } },
      { provide: PayControlPluginService, useValue: plugin },
    ],
  });
  manager = TestBed.inject(PayControlDocumentManagerService);
});

const titles = () => manager.Documents()?.map(({ Title }) => Title);

it('reads again when something new came while it read', async () => {
  meanwhile = () => {
    waiting.push('3');
    manager.clear();
  };
  await manager.getTransactionsList();
  expect(titles()).toEqual(['Платёж № 1', 'Платёж № 2', 'Платёж № 3']);
});

it('keeps nothing of a user who left while it read', async () => {
  meanwhile = () => {
    access = undefined;
    manager.clear();
  };
  await expect(manager.getTransactionsList()).rejects.toMatchObject({ ErrorText: 'Ключ не привязан в ДБО' });
  expect(titles()).toBeUndefined();
});

it('keeps on the list what could not be confirmed', async () => {
  await manager.getTransactionsList();
  expect(await manager.confirmAll()).toMatchObject([{ Id: '2' }]);
  expect(titles()).toEqual(['Платёж № 2']);
});

it('does not go on offering what was decided elsewhere', async () => {
  waiting.push('3');
  await manager.getTransactionsList();
  waiting = ['1', '2'];
  await expect(manager.confirmOnline('3')).rejects.toThrow('no answer');
  expect(titles()).toEqual(['Платёж № 1', 'Платёж № 2']);
  waiting = ['1'];
  expect(await manager.confirmAll()).toMatchObject([{ Id: '2' }]);
  expect(titles()).toEqual([]);
});
