/*
 * Offers the districts of the table and sends the tapped one to the session, whose state also
 * supplies the saved value and the update flag.
 */
import { useDispatch, useSelector } from '@/Store/hooks';
import { SessionActions } from '../Member/SessionRedux';
import { ChoiceList } from './ChoiceList';
import { DistrictTable } from './DistrictTable';
import { useBackAfterUpdate } from './useBackAfterUpdate';

/**
 * Object keys are strings, so a district is a string such as "3", unlike the numeric genders.
 */
const districts = Object.entries(DistrictTable).map(([value, label]) => ({ value, label }));

/** Edits the district. The member API stores the district, the profile API stores the other fields. */
export function EditDistrict() {
  const dispatch = useDispatch();
  const session = useSelector((state) => state.session);
  // The update counts as done when the saved district differs from the previous one.
  useBackAfterUpdate(session, (now, before) => now.profile?.district !== before.profile?.district);
  return (
    <ChoiceList
      options={districts}
      chosen={session.profile?.district}
      isUpdating={session.isUpdating}
      onChoose={(district) => dispatch(SessionActions.updateProfileRequest({ district }))}
    />
  );
}
