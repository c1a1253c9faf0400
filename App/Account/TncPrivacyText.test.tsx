import { fireEvent, render, screen } from '@testing-library/react-native';
import { t } from '@/I18n/translator';
import { TncPrivacyText } from './TncPrivacyText';

test('every title in the line is a link to its document, whatever the line says', async () => {
  const handlers = { handleTapTNC: jest.fn(), handleTapPrivacyTerms: jest.fn() };
  const tapAll = async (content?: string) => {
    const { unmount } = await render(<TncPrivacyText content={content} {...handlers} />);
    for (const link of screen.getAllByRole('link')) await fireEvent.press(link);
    await unmount();
  };
  await tapAll();
  expect(handlers.handleTapTNC).toHaveBeenCalledTimes(1);
  expect(handlers.handleTapPrivacyTerms).toHaveBeenCalledTimes(2);
  await tapAll(t('newMember.agreementPromotion'));
  expect(handlers.handleTapTNC).toHaveBeenCalledTimes(1);
  expect(handlers.handleTapPrivacyTerms).toHaveBeenCalledTimes(4);
});
