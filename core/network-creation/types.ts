import type { Picked } from '../device/files/picked';

/** `name` completes the catalogue key "sphere-". */
type SuggestedSphere = { name: string; color?: string | null };

type NetworkUsage = { external_id: string; suggested_spheres?: SuggestedSphere[] };

/** What a new network may be for, and how large it may be. */
export type NetworkTypes = { usages: NetworkUsage[]; sizes: string[] };

export type TypeNetworkCreation = 'sphere' | 'org';

export type NetworkIconValue = { color: string; source?: Picked };

export type OrgSphereSpec = NetworkIconValue & { name: string; global?: true };

/** All that the wizard's steps have gathered. What no step has set yet is absent. */
export type NetworkCreationData = Partial<
  NetworkTypes & {
    /** The sphere goes into an organization. */
    hasOrg: boolean;
    /** The user has an organization to choose. */
    hasNetwork: boolean;
    newOrg: boolean;
    orgId: number;
    orgName: string;
    isManagerValidationNeeded: boolean;
    usageId: string;
    sizeId: string;
    sphereName: string;
    sphereDescription: string;
    sphereColor: string;
    sphereImage: Picked;
    orgColor: string;
    orgImage: Picked;
    /** The platform takes no such field yet. */
    hasPublicPortal: boolean;
    /** The global sphere first. */
    orgSpheres: OrgSphereSpec[];
    isPublicSphere: boolean;
    isHistoryVisible: boolean;
    /** On the organization's portal. */
    isSphereVisible: boolean;
  }
>;

/** A step that a refusal sends the user back to learns which field it was about. */
export type NetworkCreationStepRouteParams = { fieldInError?: string } | undefined;
