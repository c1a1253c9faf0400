/*
 * Maps a permission to the title, description and image of its dialog; a permission missing here
 * gets no dialog when it is blocked.
 */
import type { ImageProps } from 'react-native';
import type { PlainTextKey } from '@/I18n/translator';
import type { Permission } from '@/Platform/Permissions/permissions';
import { Images } from '@/Themes/Images';

/**
 * The titles and descriptions are translation keys, not texts, so the dialog translates them when
 * it renders.
 */
export type PermissionInfo = {
  i18nTitle: PlainTextKey;
  i18nDescription: PlainTextKey;
  image: ImageProps['source'];
};

/** The texts of the permission dialog. Permissions without an entry only have the system prompt. */
export const PERMISSION_INFO: Readonly<Partial<Record<Permission, PermissionInfo>>> = {
  location: {
    i18nTitle: 'locationPermission.permissionTitle',
    i18nDescription: 'locationPermission.permissionDescription',
    image: Images.geoLocation,
  },
  photo: {
    i18nTitle: 'permission.photo.promptTitle',
    i18nDescription: 'permission.photo.promptDescription',
    image: Images.permission.photo,
  },
};
