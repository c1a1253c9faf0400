import { screensOf } from '../e2e/screens.ts';
import { signedOn } from '../e2e/signIn.ts';
import { agreeTo, complaints, dispatch, happenTo, look, see, start, waitFor } from './phone.ts';

const os = process.env.EXPO_OS;
jest.setTimeout(600_000);

test(`${os}: every screen opens with its content`, async () => {
  await start();
  await see(/^停运十二年/);
  await agreeTo('pushes');
  if (os === 'ios') await agreeTo('tracking');
  await dispatch(signedOn(8));
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  const bookmarkParams = [{ articleId: '64001', articleUrl: '' }];
  await dispatch({ type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams });

  for (const [routeName, [text, params]] of Object.entries(screensOf('4700'))) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    const isGallery = routeName.includes('PhotoStory');
    if (isGallery) {
      await happenTo('gallery-pages', 'layout', { layout: { width: 390, height: 844 } });
    }
    await waitFor(() => {
      const { fontWeights, ...seen } = look();
      expect({ routeName, ...seen }).toEqual({
        routeName,
        text: expect.stringContaining(text),
        hasStatusBar: !isGallery,
        hasGlass: false,
        hasRivalOfList: false,
      });
      // It would draw them as regular.
      if (os === 'android') expect(fontWeights).not.toContainEqual(expect.stringMatching(/[56]00/));
    });
    if (!routeName.startsWith('Tabbar')) await dispatch({ type: 'Navigation/BACK' });
  }
  // The sandbox has a notification that nobody can read.
  expect([...complaints]).toEqual([expect.stringContaining('(left out)')]);
});
