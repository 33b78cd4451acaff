/*
 * Keeps uploaded files in memory and serves them back by id. An upload stores its bytes under a
 * random id; an attachment also waits in a list until takeUploads claims it for a new post or
 * comment, while a sphere image or an organization logo is set on its owner at once. Both stores
 * are seeded, so a reset of the world empties them.
 */
import { randomUUID } from 'node:crypto';
import { Page, type Routes, refuse } from '../call.ts';
import { findOrganization, findSphere, seeded } from '../world.ts';

type Stored = { bytes: Buffer; type: string };
/** A file that was sent for a post or comment which isn't written yet. */
type Waiting = { login: string; sphere?: string; parent?: number; name: string; url: string };

const uploads = seeded(() => ({
  files: new Map<string, Stored>(),
  waiting: [] as Waiting[],
}));

/** Takes the files that belong to a new post, by the names it gives them. */
export function takeUploads(
  names: string[],
  { login, sphere, parent }: Pick<Waiting, 'login' | 'sphere' | 'parent'>,
) {
  return names.flatMap((name) => {
    // Searches from the end: when one person sent two files of the same name, the later one is
    // taken first and the earlier remains for a second mention of that name.
    const index = uploads.waiting.findLastIndex(
      (file) =>
        file.name === name &&
        file.login === login &&
        file.sphere === sphere &&
        file.parent === parent,
    );
    // `splice` both hands over the file and ends its wait, so no second post can take it.
    return index < 0 ? [] : uploads.waiting.splice(index, 1);
  });
}

type Form = { sphere_id?: string; org_id?: string; trune_id?: string; userfile?: File };

export const uploadRoutes: Routes = {
  'POST /upload/:kind': async ({ me, params, body }) => {
    const { sphere_id, org_id, trune_id, userfile } = body as Form;
    if (!(userfile instanceof File)) return refuse('upload');
    const id = randomUUID();
    const { name, type } = userfile;
    uploads.files.set(id, { bytes: Buffer.from(await userfile.arrayBuffer()), type });
    const url = `/uploads/${id}/${encodeURIComponent(name)}`;
    if (params.kind === 'attachment') {
      // Made a number because takeUploads compares `parent` strictly; '7' would not match 7.
      const parent = trune_id ? Number(trune_id) : undefined;
      uploads.waiting.push({ login: me.login, sphere: sphere_id, parent, name, url });
    }
    if (params.kind === 'sphereimage') {
      const sphere = findSphere(sphere_id ?? '');
      if (!sphere.admins.includes(me.login)) refuse('error-no-permission');
      sphere.image = url;
    }
    if (params.kind === 'logo_organization') {
      const organization = findOrganization(org_id ?? '');
      if (!organization.managers.includes(me.login)) refuse('error-no-permission');
      organization.logo = url;
    }
    return { id, url, name };
  },
};

export const uploadedFileRoutes: Routes = {
  'GET /uploads/:id/:name': ({ params }) => {
    const file = uploads.files.get(params.id ?? '');
    if (!file) return new Page('', {}, 404);
    return new Page(file.bytes, { 'Content-Type': file.type || 'application/octet-stream' });
  },
};
