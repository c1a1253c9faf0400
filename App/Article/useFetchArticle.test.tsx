/*
 * Runs useArticle and useFetchArticle as one page against a fake server and a clock that the test
 * moves by hand. The pages share one store, so an article loaded by the first page is what the
 * later ones find. The steps depend on each other: the age of the stored article grows from one to
 * the next.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { article } from './feature';
import { useArticle } from './useArticle';
import { useFetchArticle } from './useFetchArticle';

const MINUTE = 60_000;

test('a stale article is refetched when its page opens, and stays visible until the new version has loaded', async () => {
  let now = Date.now();
  // The mock reads `now` on each call, so assigning to `now` is enough to move the clock.
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  const server = createFakeServer(() => ({ body: { articleId: 7, title: '旧', blocks: [] } }));
  const app = await startApp(article, pickSlices(account, backend, i18n, navigation));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>{children}</Provider>
  );
  /** Opens a page. Returns the number of requests and the titles that the page has shown. */
  async function open(more = {}) {
    // A set keeps distinct titles in the order they first appeared; undefined stands for renders
    // before the article was stored.
    const titles = new Set<string | undefined>();
    const page = await renderHook(
      ({ isCurrent }: { isCurrent: boolean }) => {
        const { detail } = useArticle({ articleId: '7' });
        useFetchArticle({ articleId: '7', detail, isCurrent, isFromLink: false, ...more });
        titles.add(detail?.title);
      },
      { wrapper, initialProps: { isCurrent: true } },
    );
    // The requests must be counted before the titles are copied: counting runs the app, and the
    // response can render another title.
    return { ...page, requests: await countRequests(), titles: [...titles] };
  }
  async function countRequests() {
    await act(() => app.run());
    // Emptying the list makes each count cover only the requests since the previous one.
    return server.requests.splice(0).length;
  }

  const openPage = await open();
  expect(openPage).toMatchObject({ requests: 1, titles: [undefined, '旧'] });
  now += 4 * MINUTE;
  expect(await open()).toMatchObject({ requests: 0 });

  // The article is now six minutes old and counts as stale, yet returning to an open page must not
  // refetch it: `isOpening` was used up by the first effect.
  now += 2 * MINUTE;
  for (const isCurrent of [false, true]) await openPage.rerender({ isCurrent });
  expect(await countRequests()).toBe(0);
  expect(await open({ isOpenedFromArticle: true })).toMatchObject({ requests: 0 });

  server.respond = () => ({ status: 404 });
  expect(await open()).toMatchObject({ titles: ['旧'] });
  server.respond = () => ({ body: { articleId: 7, title: '新', blocks: [] } });
  expect(await open()).toMatchObject({ requests: 1, titles: ['旧', '新'] });
  // The clock now lies before the time of loading, and the article must still be refetched.
  now -= 60 * MINUTE;
  expect(await open()).toMatchObject({ requests: 1 });
});
