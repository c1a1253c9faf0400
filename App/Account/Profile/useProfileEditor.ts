import { getBirthday } from '@/I18n/DateUtils';
import { useDispatch, useSelector } from '@/Store/hooks';
import { useCloseScreenAfterSignOut } from '../useCloseScreenAfterSignOut';
import { MyProfileActions, type MyProfileState, type ProfileParams } from './MyProfileRedux';
import { useBackAfterUpdate } from './useBackAfterUpdate';

/**
 * For screens that edit one field of the profile. Returns the profile and `save`. The profile API requires all fields,
 * so `save` also sends the unchanged ones. Closes the screen when an update has ended and `isSaved` returns true.
 */
export function useProfileEditor(
  isSaved: (now: MyProfileState, before: MyProfileState) => boolean,
) {
  const dispatch = useDispatch();
  const state = useSelector(({ vxProfile }) => vxProfile);
  useCloseScreenAfterSignOut('sso');
  useBackAfterUpdate(state, isSaved);

  const { profile, isUpdating } = state;
  const save = (change: Partial<ProfileParams>) =>
    dispatch(
      MyProfileActions.updateMyProfileRequest({
        firstName: profile?.name ?? '',
        gender: profile?.gender ?? 0,
        dateOfBirth: profile?.dateOfBirth
          ? formatDateOfBirth(getBirthday(profile.dateOfBirth))
          : '',
        ...change,
      }),
    );
  return { profile, isUpdating, save };
}

/** Converts a day such as "1990-04-17" to the format of the profile API. */
export const formatDateOfBirth = (day: string) => `${day} 00:00:00`;
