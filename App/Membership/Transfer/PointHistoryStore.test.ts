/*
 * Checks the amount history against the storage module, including damaged content and the order of
 * queued jobs.
 */
import { storage } from '@/Platform/Storage/storage';
import { PointHistoryStore } from './PointHistoryStore';

const { loadPointHistory, savePointHistory, clearAllPointHistory } = PointHistoryStore;
/**
 * The saves are not awaited; the load still sees them because it is queued behind them.
 */
const saveAndLoad = (...amounts: string[]) => {
  for (const amount of amounts) savePointHistory('pay', amount);
  return loadPointHistory('pay');
};

afterEach(clearAllPointHistory);

test('stores up to six different amounts, newest first, separately for paying and collecting', async () => {
  // A repeated amount keeps its place, so 100 does not move to the front.
  expect(await saveAndLoad('100', '200', '100')).toEqual(['200', '100']);
  // Five new amounts and two old ones make seven, so the oldest, 100, is dropped.
  expect(await saveAndLoad('1', '2', '3', '4', '5')).toEqual(['5', '4', '3', '2', '1', '200']);
  expect(await loadPointHistory('collect')).toEqual([]);
});

test('a damaged list is replaced by the next amount', async () => {
  const log = jest.spyOn(console, 'warn').mockReturnValue();
  for (const stored of ['[broken', '{"a":1}', '["-50", null]']) {
    await storage.set('payPointHistory', stored);
    expect(await saveAndLoad('30')).toEqual(['30']);
  }
  log.mockRestore();
});

test('clearing the history also removes an amount that is still being saved', async () => {
  void saveAndLoad('100');
  clearAllPointHistory();
  expect(await loadPointHistory('pay')).toEqual([]);
});
