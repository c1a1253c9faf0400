import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMemberOffer } from '@/Account';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import type { PlainTextKey } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';
import { NoticeText } from './Points/Notice';
import { WideButton } from './WideButton';

type Props = { text: string; label: string; accept: () => void };

/** Why the reader can't see this yet, and what to do about it. */
export const MemberOffer = ({ text, label, accept }: Props) => (
  <View style={styles.area}>
    <NoticeText text={text} />
    <WideButton text={label} style={styles.button} onPress={accept} />
  </View>
);

/** A screen for members: `PayPointScreen: () => ForMembers`, where `const ForMembers = forMembers(PayPointScreen)`. */
export const forMembers = (
  Screen: ComponentType,
  invitation: PlainTextKey = 'bindPhoneEnablePoint',
): ComponentType =>
  function MemberScreen() {
    const offer = useMemberOffer(invitation);
    if (!offer) return <Screen />;
    return (
      <View style={styles.screen}>
        <MemberOffer {...offer} accept={() => offer.accept()} />
        {/* Why he is none any more. */}
        <ToastContainer />
      </View>
    );
  };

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
