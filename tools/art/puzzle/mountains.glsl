// A mountain lake at dawn. rounds: 6
const vec3 SUN = normalize(vec3(-0.75, 0.24, 0.32));

float ground(vec2 p, int octaves) {
  float valley = smoothstep(1.2, 11.0, abs(p.x + 1.2 * sin(0.25 * p.y)) + 0.4 * max(0.0, -p.y - 8.0));
  return -0.4 + valley * (0.3 + 7.0 * ridges(0.11 * p + 1.7, octaves)) + 0.3 * fbm(1.3 * p, min(octaves, 5));
}

vec3 sky(vec3 ray) {
  float up = max(ray.y, 0.0);
  float toSun = max(dot(ray, SUN), 0.0);
  vec3 light = mix(vec3(1.0, 0.55, 0.32), vec3(0.2, 0.36, 0.68), smoothstep(0.0, 0.42, up));
  light += vec3(1.0, 0.5, 0.2) * (0.5 * pow(toSun, 6.0) + 0.8 * pow(toSun, 60.0));
  vec2 high = ray.xz / (up + 0.12);
  float cloud = smoothstep(0.36, 0.7, fbm(vec2(1.0, 1.9) * high + 4.0, 8));
  vec3 lit = mix(vec3(0.62, 0.42, 0.5), vec3(1.5, 0.8, 0.5), pow(toSun, 2.0) + 0.25 * (1.0 - up));
  return mix(light, lit, 0.8 * cloud * smoothstep(0.02, 0.2, up));
}

float march(vec3 eye, vec3 ray, float far) {
  float t = 0.05;
  for (int i = 0; i < 300; i++) {
    vec3 at = eye + t * ray;
    float above = at.y - ground(at.xz, 7);
    if (above < 0.0015 * t) return t;
    t += 0.3 * above + 0.001 * t;
    if (t > far || at.y > 9.0) break;
  }
  return -1.0;
}

vec3 land(vec3 at, vec3 ray, float t) {
  float step = 0.0015 * t + 0.001;
  float here = ground(at.xz, 11);
  vec3 normal = normalize(vec3(here - ground(at.xz + vec2(step, 0), 11), step, here - ground(at.xz + vec2(0, step), 11)));
  float rough = fbm(5.0 * at.xz, 5);
  vec3 stone = mix(vec3(0.16, 0.13, 0.13), vec3(0.36, 0.3, 0.27), fbm(vec2(2.0 * at.x, 14.0 * at.y), 4));
  float snow = smoothstep(2.2, 3.4, at.y + 1.6 * rough) * smoothstep(0.35, 0.6, normal.y);
  float wood = (1.0 - smoothstep(0.9, 2.1, at.y + 0.8 * rough)) * smoothstep(0.35, 0.55, normal.y);
  vec3 trees = mix(vec3(0.012, 0.035, 0.02), vec3(0.1, 0.12, 0.03), pow(noise(26.0 * at.xz), 2.0) * (0.5 + rough));
  vec3 surface = mix(mix(stone, trees, wood), vec3(0.85, 0.88, 0.95), snow);
  float shadow = march(at + 0.03 * normal, SUN, 25.0) > 0.0 ? 0.0 : 1.0;
  vec3 light = 3.2 * vec3(1.0, 0.58, 0.3) * max(dot(normal, SUN), 0.0) * shadow;
  light += vec3(0.3, 0.38, 0.6) * (0.5 + 0.5 * normal.y);
  float mist = 1.0 - exp(-0.0004 * t * t - 0.02 * t * exp(-1.6 * at.y));
  return mix(surface * light, mix(vec3(0.5, 0.5, 0.66), sky(normalize(vec3(ray.x, 0.04, ray.z))), 0.6), min(mist, 0.9));
}

vec3 look(vec3 eye, vec3 ray) {
  float t = march(eye, ray, 60.0);
  return t > 0.0 ? land(eye + t * ray, ray, t) : sky(ray);
}

vec3 picture(vec2 p) {
  vec3 eye = vec3(0.3, 0.75, 8.0);
  vec3 ray = rayFrom(eye, vec3(-0.6, 1.55, 0), p, 1.75);
  float toWater = ray.y < 0.0 ? -eye.y / ray.y : 1e9;
  float t = march(eye, ray, min(toWater, 60.0));
  if (t > 0.0) return land(eye + t * ray, ray, t);
  if (toWater > 60.0) return sky(ray);
  vec3 at = eye + toWater * ray;
  vec2 ripple = vec2(fbm(vec2(3.0, 11.0) * at.xz, 4), fbm(vec2(3.0, 11.0) * at.xz + 9.0, 4)) - 0.47;
  vec3 normal = normalize(vec3(0.05 * ripple.x, 1, 0.11 * ripple.y));
  vec3 mirrored = reflect(ray, normal);
  mirrored.y = abs(mirrored.y);
  float shine = 0.1 + 0.9 * pow(1.0 - max(dot(-ray, normal), 0.0), 3.0);
  return mix(vec3(0.01, 0.05, 0.07), look(at, mirrored), shine);
}
