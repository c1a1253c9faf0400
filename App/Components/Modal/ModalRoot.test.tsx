/*
 * Runs the modal slice, its saga and the root component together in one store, from the request to
 * the confirmation that closes the modal.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { createAppStore } from '@/Store/createAppStore';
import { Modal, ModalActions } from './ModalRedux';
import { ModalRoot, modals } from './ModalRoot';
import { MODAL_EXIST_WARNING, modalSagas } from './ModalSaga';

test('only one modal opens at a time: a second request is ignored until the first modal is confirmed', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Pressing the text calls the `onConfirmButtonPress` that `ModalRoot` adds to the props, so a
  // press closes the modal.
  modals.add('receipt', ({ modalProps }) => (
    <Text onPress={modalProps.onConfirmButtonPress}>{String(modalProps.amount)}</Text>
  ));
  const store = createAppStore({ slices: [Modal], sagas: modalSagas });
  await render(
    <Provider store={store}>
      <ModalRoot />
    </Provider>,
  );
  const request = (amount: number) =>
    act(() => void store.dispatch(ModalActions.openModalRequest('receipt', { amount })));

  await request(10);
  // The first modal is still open, so the saga warns and drops this request.
  await request(20);
  expect(warn).toHaveBeenCalledWith(MODAL_EXIST_WARNING);
  await fireEvent.press(screen.getByText('10'));
  // Nothing takes the place of the closed modal: amount 20 was dropped, not queued.
  expect(screen.queryByText(/./)).toBeNull();
  await request(30);
  expect(screen.getByText('30')).toBeOnTheScreen();
});
