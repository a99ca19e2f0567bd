/*
 * Checks which handler the router picks for a path, and that claiming a name twice throws. The two
 * handlers serve as markers that are compared by identity.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Bank } from '../bank.ts';
import type { Area } from './area.ts';
import { Documents } from './documents.ts';
import { Router } from './router.ts';

const [fixed, named] = [() => 'fixed', () => 'named'];

test('a fixed part of a path wins over a named one, in whichever order the areas stand', () => {
  const areas: Area[] = [{ routes: { 'GET print/:format': named } }, { routes: { 'GET print/stm': fixed } }];
  // Both orders are tried, since a router that simply took the first match would pass with one of
  // them.
  for (const router of [new Router(areas), new Router(areas.toReversed())]) {
    assert.equal(router.find('GET', '/api/print/stm')?.handler, fixed);
    assert.deepEqual(router.find('GET', '/api/print/pdf'), { handler: named, params: [['format', 'pdf']] });
    // An empty part doesn't count as a value for `:format`.
    assert.equal(router.find('GET', '/api/print/'), undefined);
    assert.equal(router.find('PUT', '/api/print/stm'), undefined);
  }
});

test('a route, a dictionary or a kind that is claimed twice fails the start', () => {
  // `a/:id` and `a/:key` match the same paths, so they clash although their parameter names
  // differ.
  assert.throws(() => new Router([{ routes: [{ 'GET a/:id': fixed }, { 'GET a/:key': named }] }]), /twice/);
  assert.throws(
    () => new Router([{ dictionaries: { city: fixed } }, { dictionaries: { city: named } }]),
    /twice/,
  );
  const documents = new Bank().get(Documents);
  documents.addKinds({ payroll: { title: 'Ведомость' } });
  assert.throws(() => documents.addKinds({ payroll: { title: 'Ведомость' } }), /twice/);
});
