import { type ComponentType, createElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSignInOwner, useMembershipPrompt } from '@/Account';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import type { PlainTextKey } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StatusText } from './Points/StatusMessage';
import { WideButton } from './WideButton';

type Props = { text: string; label: string; onPress: () => void };

/** Why the reader can't see this yet, and what to do about it. */
export const MembershipPrompt = ({ text, label, onPress }: Props) => (
  <View style={styles.area}>
    <StatusText text={text} />
    <WideButton text={label} style={styles.button} onPress={onPress} />
  </View>
);

type MembersOnlyScreenProps = { screen: () => ComponentType; invitation: PlainTextKey };

/** Asks who is no member to become one. Each member finds the screen as new. */
function MembersOnlyScreen({ screen, invitation }: MembersOnlyScreenProps) {
  const prompt = useMembershipPrompt(invitation);
  const member = useSelector((state) => getSignInOwner('member', state));
  if (!prompt) return createElement(screen(), { key: member });
  return (
    <View style={styles.screen}>
      <MembershipPrompt {...prompt} onPress={() => prompt.accept()} />
      {/* Why he is none any more. */}
      <ToastContainer />
    </View>
  );
}

/** Puts a screen for members in its table: `PayPointScreen: forMembers(() => PayPointScreen)`. */
export function membersOnly(
  screen: () => ComponentType,
  invitation: PlainTextKey = 'bindPhoneEnablePoint',
): () => ComponentType {
  const renderScreen = () => <MembersOnlyScreen screen={screen} invitation={invitation} />;
  return () => renderScreen;
}

const styles = StyleSheet.create({
  // As the pages behind it, it stays light in the dark.
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: '#f3f5f6',
  },
  area: { alignItems: 'center', paddingTop: 60, paddingHorizontal: 15 },
  button: { marginTop: 20 },
});
