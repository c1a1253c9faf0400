import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMemberOffer } from '@/Account';
import type { PlainTextKey } from '@/I18n/translator';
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
    return offer ? <MemberOffer {...offer} accept={() => offer.accept()} /> : <Screen />;
  };

const styles = StyleSheet.create({
  area: { alignItems: 'center', paddingTop: 60, paddingHorizontal: 15 },
  button: { marginTop: 20 },
});
