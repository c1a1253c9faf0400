import { useDispatch, useSelector } from '@/Store/hooks';
import { SessionActions } from '../Member/SessionRedux';
import { ChoiceList } from './ChoiceList';
import { DistrictTable } from './DistrictTable';
import { useBackAfterUpdate } from './useBackAfterUpdate';

const districts = Object.entries(DistrictTable).map(([value, label]) => ({ value, label }));

/** Edits the district. Unlike the other fields, it is stored in the member API, not in the profile API. */
export function EditDistrict() {
  const dispatch = useDispatch();
  const session = useSelector((state) => state.session);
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
