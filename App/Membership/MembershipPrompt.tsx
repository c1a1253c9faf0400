import { type ComponentType, createElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSignInOwner, useMembershipPrompt } from '@/Account';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import type { PlainTextKey } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { NoticeText } from './Points/Notice';
import { WideButton } from './WideButton';

type Props = { text: string; label: string; accept: () => void };

/** Why the reader can't see this yet, and what to do about it. */
export const MembershipPrompt = ({ text, label, accept }: Props) => (
  <View style={styles.area}>
    <NoticeText text={text} />
    <WideButton text={label} style={styles.button} onPress={accept} />
  </View>
);

type GateProps = { screen: () => ComponentType; invitation: PlainTextKey };

/** Asks who is no member to become one. Each member finds the screen as new. */
function MembersOnlyScreen({ screen, invitation }: GateProps) {
  const offer = useMembershipPrompt(invitation);
  const member = useSelector((state) => getSignInOwner('member', state));
  if (!offer) return createElement(screen(), { key: member });
  return (
    <View style={styles.screen}>
      <MembershipPrompt {...offer} accept={() => offer.accept()} />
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
  const gate = () => <MembersOnlyScreen screen={screen} invitation={invitation} />;
  return () => gate;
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
