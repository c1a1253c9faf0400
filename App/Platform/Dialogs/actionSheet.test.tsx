import { act, fireEvent, render, screen } from '@testing-library/react-native';
// biome-ignore lint/correctness/useReactNativePlatformComponents: as in what is tested
import { ActionSheetIOS, Text } from 'react-native';
import { ActionSheetProvider, closeActionSheet, useActionSheet } from './actionSheet';

/** Sheets come and go slowly. */
const patience = { timeout: 20_000 };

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

test('an answer may open the next sheet', async () => {
  mockOs = 'android';
  await press((show) =>
    show({ options: ['分享'] }, () => show({ options: ['复制链接'] }, () => {})),
  );
  await fireEvent.press(await screen.findByText('分享', {}, patience));
  await screen.findByText('复制链接', {}, patience);
});

test('whoever has asked hears "cancel" once when a link closes the sheet, on iPhones too', async () => {
  mockOs = 'ios';
  const dismiss = jest.spyOn(ActionSheetIOS, 'dismissActionSheet').mockReturnValue();
  const hear = jest.fn();
  await press((show) => show({ options: ['退出', '取消'], cancelButtonIndex: 1 }, hear));
  await act(async () => {
    closeActionSheet();
    closeActionSheet();
  });
  expect(hear.mock.calls).toEqual([[1]]);
  expect(dismiss).toHaveBeenCalledTimes(1);
});
