export const ReportTargetType = { PROFILE: 0, MESSAGE: 1, COMMENT: 2 } as const;
export const BlockModalType = { USER: 0, MESSAGE: 1, COMMENT: 2 } as const;

type ValueOf<Table> = Table[keyof Table];

/** `id` is a person's login, or the id of a post or a comment. */
export type ReportModalRouteParams = {
  id: number | string;
  reportTarget: ValueOf<typeof ReportTargetType>;
};

export type BlockModalRouteParams = {
  id: number | string;
  type: ValueOf<typeof BlockModalType>;
  completeName?: string | null;
};
