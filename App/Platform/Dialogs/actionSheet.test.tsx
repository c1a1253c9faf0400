import { act, fireEvent, render, screen } from '@testing-library/react-native';
// biome-ignore lint/correctness/useReactNativePlatformComponents: the tested module uses it, too
import { ActionSheetIOS, Text } from 'react-native';
import { ActionSheetProvider, closeActionSheet, useActionSheet } from './actionSheet';

/** The tests wait for the sheet's animations, which are slow. */
const longTimeout = { timeout: 20_000 };

let mockOs: string;
jest.mock('../os', () => ({
  get os() {
    return mockOs;
  },
}));

type Show = ReturnType<typeof useActionSheet>['showActionSheetWithOptions'];

function Opener({ open }: { open: (show: Show) => void }) {
  const { showActionSheetWithOptions: show } = useActionSheet();
  return <Text onPress={() => open(show)}>更多</Text>;
}

async function press(open: (show: Show) => void) {
  await render(
    <ActionSheetProvider useCustomActionSheet>
      <Opener open={open} />
    </ActionSheetProvider>,
  );
  await fireEvent.press(screen.getByText('更多'));
}

test('the callback of a sheet can open another one', async () => {
  mockOs = 'android';
  await press((show) =>
    show({ options: ['分享'] }, () => show({ options: ['复制链接'] }, () => {})),
  );
  await fireEvent.press(await screen.findByText('分享', {}, longTimeout));
  await screen.findByText('复制链接', {}, longTimeout);
});

test('closing the sheet from code calls back once with "cancel", also on iOS', async () => {
  mockOs = 'ios';
  const dismiss = jest.spyOn(ActionSheetIOS, 'dismissActionSheet').mockReturnValue();
  const callback = jest.fn();
  await press((show) => show({ options: ['退出', '取消'], cancelButtonIndex: 1 }, callback));
  await act(async () => {
    closeActionSheet();
    closeActionSheet();
  });
  expect(callback.mock.calls).toEqual([[1]]);
  expect(dismiss).toHaveBeenCalledTimes(1);
});
