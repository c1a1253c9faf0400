import { getBirthday } from '@/I18n/DateUtils';
import { useDispatch, useSelector } from '@/Store/hooks';
import { useCloseAfterSignOut } from '../useCloseAfterSignOut';
import { MyProfileActions, type MyProfileState, type ProfileParams } from './MyProfileRedux';
import { useBackAfterUpdate } from './useBackAfterUpdate';

/**
 * For a screen that changes one thing of the profile. Its screen closes once a change has ended for which
 * `isSaved` holds. The service wants the other things sent along.
 */
export function useProfileEditor(
  isSaved: (now: MyProfileState, before: MyProfileState) => boolean,
) {
  const dispatch = useDispatch();
  const state = useSelector(({ vxProfile }) => vxProfile);
  useCloseAfterSignOut('sso');
  useBackAfterUpdate(state, isSaved);

  const { profile, isUpdating } = state;
  const save = (change: Partial<ProfileParams>) =>
    dispatch(
      MyProfileActions.updateMyProfileRequest({
        firstName: profile?.name ?? '',
        gender: profile?.gender ?? 0,
        dateOfBirth: profile?.dateOfBirth ? asDateOfBirth(getBirthday(profile.dateOfBirth)) : '',
        ...change,
      }),
    );
  return { profile, isUpdating, save };
}

/** The service keeps a time with the day. */
export const asDateOfBirth = (day: string) => `${day} 00:00:00`;
