export const SphereRight = {
  ADMIN: 'ADMIN',
  MEMBER: 'MEMBER',
  STAFFER: 'STAFFER',
  PUBLISHER: 'PUBLISHER',
} as const;

export const OrgRight = { MANAGER: 'MANAGER', MEMBER: 'MEMBER' } as const;
