/*
 * Keeps the list of prompt messages on screen and registers itself as the host that
 * PromptMessageManager calls. A message enters the list open, is marked as not open when its delay
 * ends, a button is tapped or the account changes, and leaves the list once SlideBox reports the
 * end of the slide-out. The list is changed with updater functions, so calls that arrive before
 * the next render build on each other.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type CreatedMessage, PromptMessageManager } from './PromptMessageManager';
import { SlideBox } from './SlideBox';
import { useShowPromptMessages } from './useShowPromptMessages';

type OpenMessages = readonly (CreatedMessage & { isOpen: boolean })[];
type Change = (
  message: Pick<CreatedMessage, 'messageId'>,
) => (openMessages: OpenMessages) => OpenMessages;

/**
 * Only starts the slide-out. The entry stays in the list, because SlideBox must remain mounted to
 * animate.
 */
const closeMessage: Change =
  ({ messageId }) =>
  (openMessages) =>
    openMessages.map((one) => (one.messageId === messageId ? { ...one, isOpen: false } : one));

const removeMessage: Change =
  ({ messageId }) =>
  (openMessages) =>
    openMessages.filter((one) => one.messageId !== messageId);

const closeAllMessages = (openMessages: OpenMessages): OpenMessages =>
  openMessages.map((one) => ({ ...one, isOpen: false }));

/** Shows prompt messages above all screens, with the newest on top. The app renders this component only once. */
export function PromptMessage() {
  const [messages, setMessages] = useState<OpenMessages>([]);
  useEffect(() => {
    let lastId = 0;
    PromptMessageManager.setRef({
      getMessageId() {
        lastId += 1;
        return lastId;
      },
      // Showing an ID again moves its message to the end and opens it, so the list never has
      // duplicate keys. Later entries are drawn above earlier ones.
      show: (message) =>
        setMessages((openMessages) => [
          ...removeMessage(message)(openMessages),
          { ...message, isOpen: true },
        ]),
      close: (message) => setMessages(closeMessage(message)),
    });
    return () => PromptMessageManager.setRef(null);
  }, []);

  // Close all messages when the member signs out, because messages can be personal.
  const accountId = useShowPromptMessages();
  useEffect(() => {
    // This cleanup runs when the ID changes, so switching accounts closes the messages too, while
    // signing in from no account closes nothing.
    if (accountId) return () => setMessages(closeAllMessages);
  }, [accountId]);

  return (
    <View style={styles.top}>
      {messages.map((message) => (
        <SlideBox
          key={message.messageId}
          isOpen={message.isOpen}
          autoCloseDelay={message.autoDismiss ? message.autoDismissDuration : null}
          slideDuration={message.slideDuration}
          onClose={() => setMessages(closeMessage(message))}
          onClosed={() => setMessages(removeMessage(message))}
        >
          {message.element}
        </SlideBox>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  top: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
});
