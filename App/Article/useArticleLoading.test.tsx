/*
 * Runs `useArticle` and `useArticleLoading` together, as a page does, and counts the requests that
 * reach a fake server while the test moves the clock. All pages share one app, so each finds what
 * earlier ones stored: the order of the steps matters.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { article } from './feature';
import { useArticle } from './useArticle';
import { useArticleLoading } from './useArticleLoading';

const MINUTE = 60_000;

test('what came a while ago is asked for again when its page opens, and stands until the new one is there', async () => {
  let now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  const server = fakeServer(() => ({ body: { articleId: 7, title: '旧', blocks: [] } }));
  const app = await startApp(article, withSlicesOnly(account, backend, i18n, navigation));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>{children}</Provider>
  );
  /** Opens a page, and tells how often it asks and which titles the reader sees on it. */
  async function open(more = {}) {
    // A set keeps each title once, in the order in which it first appeared.
    const titles = new Set<string | undefined>();
    const page = await renderHook(
      ({ isCurrent }: { isCurrent: boolean }) => {
        const { detail } = useArticle({ articleId: '7' });
        useArticleLoading({ articleId: '7', detail, isCurrent, isFromLink: false, ...more });
        titles.add(detail?.title);
      },
      { wrapper, initialProps: { isCurrent: true } },
    );
    // `asked` is awaited before the titles are copied, so they include what the response brought.
    return { ...page, asked: await asked(), titles: [...titles] };
  }
  async function asked() {
    await act(() => app.run());
    // `splice(0)` also empties the log, so each count covers only the requests since the previous
    // one.
    return server.requests.splice(0).length;
  }

  // This page stays mounted for the steps below. Its first render has no title, as nothing is
  // stored yet.
  const halfRead = await open();
  expect(halfRead).toMatchObject({ asked: 1, titles: [undefined, '旧'] });
  now += 4 * MINUTE;
  expect(await open()).toMatchObject({ asked: 0 });

  // The stored article is now 6 minutes old. Leaving the mounted page and coming back still causes
  // no request, since only the first arrival on a page checks the age.
  now += 2 * MINUTE;
  for (const isCurrent of [false, true]) await halfRead.rerender({ isCurrent });
  expect(await asked()).toBe(0);
  // A page opened from an article skips the age check even on its first arrival.
  expect(await open({ isOpenedFromArticle: true })).toMatchObject({ asked: 0 });

  // A failed request must leave the old text on the page.
  server.respond = () => ({ status: 404 });
  expect(await open()).toMatchObject({ titles: ['旧'] });
  server.respond = () => ({ body: { articleId: 7, title: '新', blocks: [] } });
  expect(await open()).toMatchObject({ asked: 1, titles: ['旧', '新'] });
  // The article now seems to have been stored 60 minutes in the future. It must be requested
  // again, not pass as fresh until the clock catches up.
  now -= 60 * MINUTE;
  expect(await open()).toMatchObject({ asked: 1 });
});
