import { getBirthday } from '@/I18n/DateUtils';
import { useDispatch, useSelector } from '@/Store/hooks';
import { useCloseScreenAfterSignOut } from '../useCloseScreenAfterSignOut';
import { MyProfileActions, type MyProfileState, type ProfileParams } from './MyProfileRedux';
import { useBackAfterUpdate } from './useBackAfterUpdate';

/** For screens that edit one profile field. Closes the screen after an update for which `isSaved` returns true. */
export function useProfileEditor(
  isSaved: (now: MyProfileState, before: MyProfileState) => boolean,
) {
  const dispatch = useDispatch();
  const state = useSelector(({ vxProfile }) => vxProfile);
  useCloseScreenAfterSignOut('sso');
  useBackAfterUpdate(state, isSaved);

  const { profile, isUpdating } = state;
  // The profile API requires all fields, so also send the unchanged ones.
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
