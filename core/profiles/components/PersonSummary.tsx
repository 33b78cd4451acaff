/*
 * Spreads one profile over three blocks, from top to bottom: the header, the administrator rights
 * and the roles. The picture comes from the caller and is handed on to the header.
 */
import type { ReactNode } from 'react';
import { listOf } from '../../tables/entityTable';
import type { MiniProfile } from '../../tables/profiles';
import { AdminRights } from './AdminRights';
import { MiniProfileHeader } from './MiniProfileHeader';
import { Roles } from './Roles';

type Props = {
  profile: MiniProfile;
  /** The picture. */
  children: ReactNode;
};

/** Who somebody is in a context: name, rights and roles. */
export function PersonSummary({ profile, children }: Props) {
  // These describe the person, while the rights and roles are read from the profile itself.
  const { complete_name, login, verified } = profile.person;
  return (
    <>
      <MiniProfileHeader completeName={complete_name} login={login} verified={Boolean(verified)}>
        {children}
      </MiniProfileHeader>
      <AdminRights isOrgAdmin={profile['org-admin']} isSphereAdmin={profile['sphere-admin']} />
      <Roles roles={listOf(profile.roles)} />
    </>
  );
}
