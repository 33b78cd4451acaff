/** What somebody asks to join. */
export const JoinTypeRequest = {
  ORG_REQUEST: 'ORG_REQUEST',
  SPHERE_REQUEST: 'SPHERE_REQUEST',
} as const;
