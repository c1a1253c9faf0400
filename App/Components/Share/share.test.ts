/*
 * Checks what `share` hands to the mocked share sheet and what it passes back to the callback.
 */
import { openShareSheet, type ShareResult } from '@/Platform/Dialogs/shareSheet';
import { share } from './share';

jest.mock('@/Platform/Dialogs/shareSheet');
const sheet = jest.mocked(openShareSheet);

const result: ShareResult = { action: 'sharedAction', activityType: 'mail' };
// `mockReset` also removes the resolved value, so it must be set again before each test.
beforeEach(() => sheet.mockReset().mockResolvedValue(result));

// The separate `url` is expected because `os` isn't 'android' here.
it('opens the share sheet, also without an `onShared` callback', async () => {
  await share({ url: 'https://a.b/1', title: '题', message: '文' });
  expect(sheet).toHaveBeenCalledWith({ title: '题', message: '文', url: 'https://a.b/1' });
});

it('joins message, URL and footer into one text', async () => {
  const onShared = jest.fn();
  await share({ url: 'https://a.b/1', message: '文', footer: '脚' }, onShared);
  expect(sheet).toHaveBeenCalledWith({ title: '', message: '文 https://a.b/1 脚' });
  expect(onShared).toHaveBeenCalledWith(result);
});
