/*
 * Shows the avatar it gets as a prop and, on Android, starts the upload of a new one. A press
 * opens the image picker, and the result goes to the store as an upload request or as an error.
 * The component keeps no state: after a successful upload the reducer puts the new address into
 * the profile.
 */
import { Image, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { getUrlWithProtocol } from '@/Links';
import { logError } from '@/Platform/log';
import { pickImage } from '@/Platform/Media/photoPicker';
import { os } from '@/Platform/os';
import { useDispatch } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { MyProfileActions } from './MyProfileRedux';

/** In bytes. The server rejects larger images. */
const AVATAR_MAX_SIZE = 5 * 1024 * 1024;

/** The member's avatar. On Android, the user can press the avatar to select another image. */
export function AvatarContainer({ avatar }: { avatar: string | null }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();

  // A failing picker is logged and treated like a missing image, so the press handler doesn't
  // reject.
  const handleAvatarPress = async () => {
    const pickedImage = await pickImage().catch((error) => {
      logError('picking an avatar image', error);
      return null;
    });
    // Images must stay below 5 * 1024 * 1024 = 5,242,880 bytes. Larger ones are refused here,
    // before anything is sent, and set the same `error` flag as a failed upload.
    dispatch(
      pickedImage && pickedImage.size < AVATAR_MAX_SIZE
        ? MyProfileActions.uploadAvatarRequest(pickedImage)
        : MyProfileActions.uploadAvatarError(),
    );
  };

  // Without an avatar, the placeholder for editing appears. The other placeholder is the default
  // image of the remote one.
  const image = avatar ? (
    <RemoteImage
      source={{ uri: getUrlWithProtocol(avatar) }}
      defaultSource={Images.dummyAvatar}
      style={style.image}
    />
  ) : (
    <Image source={Images.dummyAvatarEdit} style={style.image} />
  );
  return (
    <View style={style.container}>
      {os === 'android' ? (
        <Button label={t('screenReader.changePicture')} onPress={handleAvatarPress}>
          {image}
        </Button>
      ) : (
        image
      )}
    </View>
  );
}

const styles = StyleFactory.createStyle(() => ({
  container: { height: 140, alignItems: 'center', justifyContent: 'center' },
  image: { width: 100, height: 100, borderRadius: 50 },
}));
