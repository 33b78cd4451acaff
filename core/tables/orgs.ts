import {
  createTable,
  type EntityTable,
  listOf,
  mergeRecords,
  patch,
  putRecord,
} from './entityTable';

export type OrgRole = {
  id: number;
  label: string;
  color: string;
  /** Its tag needs dark text. */
  is_light?: boolean;
  /** Offered when people are invited. */
  choice_for_invit?: boolean;
};

export type OrgAdmin = {
  login: string;
  avatar?: string;
  fullname?: string;
  complete_name?: string;
};

export type OrgEntity = {
  id: number;
  name: string;
  description?: string;
  logo?: string;
  color?: string;
  color_is_light?: boolean;
  color_hexa_darken?: string;
  color_hexa_links?: string;
  banners?: { portal: string | null };
  nb_of_members?: number;
  admins?: OrgAdmin[];
  /** The user manages the organization. */
  admin?: boolean;
  /** 1 for members, 2 for visitors. */
  type_member?: number;
  right_create_sphere?: boolean;
  /** By option number. */
  options?: Record<string, unknown>;
  roles?: OrgRole[];
  /** External ids. */
  spheres?: string[];
  parent_id?: number | null;
  has_parent?: boolean;
  children_id_name?: unknown[];
  org?: unknown;
};

/** Ids are held as text, as the keys of the records are. */
export type OrgsState = EntityTable<OrgEntity, string>;

export type OrgsActions = {
  SET_ORGS: { entities: Record<string, OrgEntity> };
  CREATE_ORG: { payload: { id: number | string; org: OrgEntity } };
  FETCH_ROLES_SUCCESS: { payload: { roles: OrgRole[] }; meta: { id: number | string } };
};

export const initialOrgs: OrgsState = { byId: {}, allIds: [] };

export const orgs = createTable<OrgsState, OrgsActions>(initialOrgs, {
  SET_ORGS: (table, { entities }) =>
    mergeRecords(table, entities, String, (stored, { org: _, ...changes }) =>
      patch(stored, changes),
    ),
  CREATE_ORG: (table, { payload: { id, org } }) => putRecord(table, String(id), org),
  FETCH_ROLES_SUCCESS: (table, { payload: { roles }, meta: { id } }) => ({
    ...table,
    byId: { ...table.byId, [id]: { ...table.byId[id], roles: listOf(roles) } as OrgEntity },
  }),
});
