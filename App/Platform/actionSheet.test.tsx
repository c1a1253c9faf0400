/*
 * Opens a sheet on mocked Android, answers it, and expects the second sheet that the answer asks
 * for.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ActionSheetProvider, useActionSheet } from './actionSheet';

/** Sheets come and go slowly. */
const patience = { timeout: 20_000 };

jest.mock('./os', () => ({ os: 'android' }));

function Opener() {
  const { showActionSheetWithOptions: show } = useActionSheet();
  // The second request comes from inside the first answer. If the first sheet still counted as
  // open then, it would be turned away and never appear.
  const ask = () => show({ options: ['分享'] }, () => show({ options: ['复制链接'] }, () => {}));
  return <Text onPress={ask}>更多</Text>;
}

test('an answer may open the next sheet', async () => {
  await render(
    <ActionSheetProvider useCustomActionSheet>
      <Opener />
    </ActionSheetProvider>,
  );
  await fireEvent.press(screen.getByText('更多'));
  await fireEvent.press(await screen.findByText('分享', {}, patience));
  await screen.findByText('复制链接', {}, patience);
});
