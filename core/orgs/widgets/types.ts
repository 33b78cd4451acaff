/** The kinds that the app shows; the platform has many more. */
export const WidgetType = {
  MARKDOWN: 'markdown',
  HTML: 'html',
  LINKS: 'links',
  IMG: 'img',
  VIDEO: 'video',
  IMAGE_CAROUSEL: 'image_carousel',
  EVENT: 'event',
  SPHERE_DIRECTORY: 'sphere_directory',
  HOME_ARTICLE: 'home_article',
} as const;

/** Their content comes with a request of its own. */
export const WidgetTypeWithAdditionalData: string[] = [
  WidgetType.SPHERE_DIRECTORY,
  WidgetType.HOME_ARTICLE,
];

export const WidgetPage = {
  ORG: 'org',
  ORG_PORTAL: 'org_portal',
  SPHERE: 'sphere',
  FEDERATION: 'federation',
} as const;

export const WidgetPosition = {
  LEFT_COLUMN: 'leftcolumn',
  RIGHT_COLUMN: 'rightcolumn',
  RIGHT_COLUMN_SPHERE_ONLY: 'rightcolumn_sphere-only',
  SIDEBAR: 'sidebar',
  SIDEBAR_FEDERATION: 'sidebar_federation',
} as const;

/** Whose widgets they are. `place` is the key of their screen, under which the tables keep them apart. */
export type WidgetOwner = { place: string; orgId: number; color: string };

/** Of a long page's videos only the first load by themselves. */
export type WidgetProps<Data> = WidgetOwner & { data: Data; waitsForPress: boolean };
