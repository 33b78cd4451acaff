import { SphereHeader } from '../spheres/SphereHeader';
import { header } from '../ui/links/routeOptions';

export const sphereHeader = header(SphereHeader);
