import type { ProfileOwner } from '../../../tables/profilesV2';

export type ProfileFormElementProps<Value> = {
  /** Of a field that every platform knows; a network's own field has no rules by its id. */
  externalId?: string;
  label: string;
  value: Value;
  availableValues?: string[];
  profileEntity: ProfileOwner['entity'];
  onChange: (value: Value) => void;
};
