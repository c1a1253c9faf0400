/*
 * Renders the text, presses its links from first to last and compares the recorded `navigate`
 * calls with the expected documents, so a missing, extra or swapped link fails.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { t } from '@/I18n/translator';
import { TncPrivacyText } from './TncPrivacyText';

const mockNavigate = jest.fn();
jest.mock('@/Navigation/useNavigation', () => ({
  useNavigation: () => ({ navigate: mockNavigate }),
}));

const TERMS = 'TermsOfUse';
const PRIVACY = 'PrivacyTerms';

test.each([
  [undefined, [TERMS, PRIVACY, PRIVACY]],
  [t('newMember.agreementPromotion'), [PRIVACY, PRIVACY]],
])('each document title in the text is a link to the document: %s', async (content, documents) => {
  // Both rows share the mock, so calls of the first row would otherwise count in the second.
  mockNavigate.mockClear();
  await render(<TncPrivacyText content={content} />);
  for (const link of screen.getAllByRole('link')) await fireEvent.press(link);
  expect(mockNavigate.mock.calls).toEqual(
    documents.map((name) => [
      'WebView',
      expect.objectContaining({ url: expect.stringContaining(name) }),
    ]),
  );
});
