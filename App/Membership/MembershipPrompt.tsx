import { type ComponentType, createElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { getAccountIdOrToken, useMembershipPrompt } from '@/Account';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import type { PlainTextKey } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StatusText } from './Points/StatusMessage';
import { WideButton } from './WideButton';

type Props = { text: string; label: string; onPress: () => void };

/** Explains that a feature is for members only, with a button to sign in or to bind a phone number. */
export const MembershipPrompt = ({ text, label, onPress }: Props) => (
  <View style={styles.area}>
    <StatusText text={text} />
    <WideButton text={label} style={styles.button} onPress={onPress} />
  </View>
);

type MembersOnlyScreenProps = { screen: () => ComponentType; invitation: PlainTextKey };

/** Shows `screen` to members and a prompt to all other users. Remounts `screen` if another member signs in. */
function MembersOnlyScreen({ screen, invitation }: MembersOnlyScreenProps) {
  const prompt = useMembershipPrompt(invitation);
  const member = useSelector((state) => getAccountIdOrToken('member', state));
  if (!prompt) return createElement(screen(), { key: member });
  return (
    <View style={styles.screen}>
      <MembershipPrompt
        text={prompt.text}
        label={prompt.label}
        onPress={() => prompt.openSignIn()}
      />
      {/* Shows the error message if the session has just expired. */}
      <ToastContainer />
    </View>
  );
}

/**
 * Wraps a screen that only members can use. Other users see a prompt instead.
 *
 *   PayPointScreen: createMembersOnlyScreen(() => PayPointScreen),
 */
export function createMembersOnlyScreen(
  screen: () => ComponentType,
  invitation: PlainTextKey = 'bindPhoneEnablePoint',
): () => ComponentType {
  const renderScreen = () => <MembersOnlyScreen screen={screen} invitation={invitation} />;
  return () => renderScreen;
}

const styles = StyleSheet.create({
  // The prompt has light colors in dark mode too, because members-only screens have no dark mode.
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: '#f3f5f6',
  },
  area: { alignItems: 'center', paddingTop: 60, paddingHorizontal: 15 },
  button: { marginTop: 20 },
});
