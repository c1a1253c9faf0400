import { useState } from 'react';
import { View } from 'react-native';
import { buildConfig } from '@/Backend/buildConfig';
import { PromptMessageManager } from '@/Notifications';
import { DebugButton } from './DebugButton';
import { LabeledTextInput } from './LabeledTextInput';
import { TesterScreen } from './TesterScreen';

/** A text that is too long for the message card, to test that the card truncates it. */
const longMessage = `Lorem ipsum dolor sit amet, consectetur adipiscing elit, sed do eiusmod tempor incididunt ut
labore et dolore magna aliqua. Ut enim ad minim veniam, quis nostrud exercitation ullamco laboris nisi ut
aliquip ex ea commodo consequat. Duis aute irure dolor in reprehenderit in voluptate velit esse cillum
dolore eu fugiat nulla pariatur. Excepteur sint occaecat cupidatat non proident, sunt in culpa qui officia
deserunt mollit anim id est laborum. Sed ut perspiciatis unde omnis iste natus error sit voluptatem fugiat.`;

/** Space at the top of the screen for the prompt message, which would otherwise cover the first text field. */
const CARD_SPACE = 50;

/** Shows a prompt message with custom content, with or without buttons. */
export function PromptMessageTest() {
  const [imageUrl, setImageUrl] = useState(
    `${buildConfig.CONTENT_BASE_URL}/weather/warnings/monsoons.png`,
  );
  const [message, setMessage] = useState(longMessage.replaceAll('\n', ' '));
  const [url, setUrl] = useState('zabro://article?id=34680');

  const show = (style: 'notice' | 'important') => {
    const created = PromptMessageManager.create({
      id: `test-message-id-${style}`,
      autoDismiss: style === 'notice',
      imageUrl,
      contents: { zh_hk: message },
      url,
    });
    if (created) PromptMessageManager.show(created);
  };
  return (
    <TesterScreen>
      <View style={{ height: CARD_SPACE }} />
      <LabeledTextInput label="Image URL" value={imageUrl} onChange={setImageUrl} />
      <LabeledTextInput label="Message" value={message} onChange={setMessage} />
      <LabeledTextInput label="Link" value={url} onChange={setUrl} />
      <DebugButton title="Notice Style" onPress={() => show('notice')} />
      <DebugButton title="Important Style" onPress={() => show('important')} />
    </TesterScreen>
  );
}
