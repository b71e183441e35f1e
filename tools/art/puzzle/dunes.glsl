// A caravan in the dunes. rounds: 6
const vec3 SUN = normalize(vec3(0.85, 0.3, -0.32));
const float WAY = -7.0;

float dunes(vec2 p) {
  p += 1.3 * vec2(noise(0.17 * p), noise(0.17 * p + 5.0));
  float height = 0.0, part = 1.0;
  for (int i = 0; i < 3; i++) {
    // Gentle on the windward side, steep on the other.
    float along = fract(0.16 * p.x + 0.5 * noise(0.22 * p + 11.0) + 0.07 * p.y);
    float crest = along < 0.72 ? smoothstep(0.0, 1.0, along / 0.72) : 1.0 - smoothstep(0.0, 1.0, (along - 0.72) / 0.28);
    height += part * crest * (0.45 + 0.75 * noise(0.13 * p + 3.0 * float(i)));
    part *= 0.34;
    p = turn(0.35) * p * 2.1 + 7.0;
  }
  return 1.15 * height;
}

float ground(vec2 p) {
  float far = smoothstep(-9.0, -40.0, p.y);
  return dunes(p) * (1.0 + 0.5 * far) + 2.2 * far * noise(0.05 * p);
}

float march(vec3 eye, vec3 ray, float far) {
  float t = 0.02;
  for (int i = 0; i < 260; i++) {
    vec3 at = eye + t * ray;
    float above = at.y - ground(at.xz);
    if (above < 0.0008 * t) return t;
    t += 0.35 * above + 0.001 * t;
    if (t > far || at.y > 7.0) break;
  }
  return -1.0;
}

vec3 sky(vec3 ray) {
  float up = max(ray.y, 0.0), toSun = max(dot(ray, SUN), 0.0);
  vec3 light = mix(vec3(1.25, 0.66, 0.36), vec3(0.13, 0.2, 0.46), smoothstep(0.0, 0.5, up));
  light += vec3(1.2, 0.5, 0.15) * (0.35 * pow(toSun, 5.0));
  vec2 high = ray.xz / (up + 0.16);
  float cloud = smoothstep(0.38, 0.75, fbm(vec2(0.8, 2.0) * high + 2.0, 8));
  light = mix(light, vec3(1.5, 0.72, 0.5), 0.75 * cloud * smoothstep(0.02, 0.15, up));
  // A young moon.
  vec2 moon = (ray.xy / -ray.z - vec2(-0.34, 0.34)) / 0.035;
  float crescent = smoothstep(1.0, 0.9, length(moon)) * smoothstep(0.86, 0.98, length(moon - vec2(-0.45, 0.25)));
  return light + 1.6 * crescent;
}

float limb(vec2 p, vec2 a, vec2 b, float from, float to) {
  vec2 way = b - a;
  float along = clamp(dot(p - a, way) / dot(way, way), 0.0, 1.0);
  return length(p - a - along * way) - mix(from, to, along);
}

// One animal from the side, 1 high, with its load; it walks to the right.
float camel(vec2 p, float pace) {
  float swing = 0.07 * sin(pace);
  float d = limb(p, vec2(-0.25, 0.62), vec2(0.22, 0.62), 0.13, 0.12);
  d = min(d, limb(p, vec2(-0.05, 0.72), vec2(-0.03, 0.86), 0.14, 0.055));
  d = min(d, limb(p, vec2(0.26, 0.6), vec2(0.42, 0.64), 0.08, 0.05));
  d = min(d, limb(p, vec2(0.42, 0.64), vec2(0.49, 0.92), 0.05, 0.035));
  d = min(d, limb(p, vec2(0.48, 0.93), vec2(0.6, 0.89), 0.045, 0.028));
  d = min(d, limb(p, vec2(-0.28, 0.58), vec2(-0.28 + swing, 0.0), 0.05, 0.02));
  d = min(d, limb(p, vec2(-0.22, 0.58), vec2(-0.2 - swing, 0.0), 0.045, 0.02));
  d = min(d, limb(p, vec2(0.2, 0.56), vec2(0.2 - swing, 0.0), 0.045, 0.02));
  d = min(d, limb(p, vec2(0.26, 0.56), vec2(0.27 + swing, 0.0), 0.045, 0.02));
  return min(d, limb(p, vec2(-0.37, 0.64), vec2(-0.42, 0.45), 0.015, 0.012));
}

vec4 caravan(vec2 p) {
  for (int i = 0; i < 5; i++) {
    float x = -3.1 + 1.5 * float(i) + (i > 1 ? 1.5 : 0.0) + 0.12 * hash(float(i)), size = 1.15 + 0.12 * hash(float(i) + 0.5);
    // Bodies are level, legs reach down to the sand below each of them.
    float here = ground(vec2(p.x, WAY)) - 0.03, level = ground(vec2(x, WAY)) - 0.03;
    vec2 q = vec2(p.x - x, p.y - mix(here, level, smoothstep(0.05, 0.55, (p.y - here) / size))) / size;
    if (abs(q.x) > 0.8 || q.y < -0.1 || q.y > 1.7) continue;
    float rider = min(limb(q, vec2(-0.03, 0.95), vec2(-0.01, 1.12), 0.085, 0.055), length(q - vec2(0.0, 1.23)) - 0.05);
    vec3 cloak = i == 0 ? vec3(0.75, 0.66, 0.55) : i == 2 ? vec3(0.35, 0.03, 0.04) : vec3(0.03, 0.08, 0.3);
    float load = max(limb(q, vec2(-0.05, 0.74), vec2(-0.04, 0.86), 0.15, 0.075), 0.63 - q.y);
    if (i % 2 == 0 && rider < 0.0) return vec4(cloak * (0.6 + 1.4 * smoothstep(-0.02, 0.07, q.x)), 1);
    if (load < 0.0) return vec4(mix(vec3(0.5, 0.08, 0.05), vec3(0.8, 0.5, 0.15), step(0.6, fract(9.0 * q.y + 0.2))) * (0.45 + 1.5 * max(q.x + 0.1, 0.0)), 1);
    if (camel(q, 2.0 * float(i)) < 0.0) return vec4(vec3(0.2, 0.1, 0.05) * (0.7 + 1.6 * smoothstep(0.5, 0.9, q.y)), 1);
  }
  return vec4(0);
}

vec3 sand(vec3 at, vec3 ray, float t) {
  vec2 e = vec2(0.004 + 0.0008 * t, 0);
  float here = ground(at.xz);
  vec3 normal = normalize(vec3(here - ground(at.xz + e.xy), e.x, here - ground(at.xz + e.yx)));
  float wind = 26.0 * at.x + 9.0 * at.z + 9.0 * fbm(1.1 * at.xz, 4);
  normal = normalize(normal + vec3(0.17, 0, 0.05) * sin(wind) * exp(-0.09 * t) * smoothstep(0.7, 0.95, normal.y));
  vec3 colour_ = mix(vec3(0.6, 0.22, 0.07), vec3(0.82, 0.4, 0.15), noise(90.0 * at.xz) * 0.5 + 0.5 * fbm(0.6 * at.xz, 3));
  float shadow = march(at + vec3(0, 0.02, 0), SUN, 16.0) > 0.0 ? 0.0 : 1.0;
  vec3 light = vec3(3.4, 2.1, 1.1) * max(dot(normal, SUN), 0.0) * shadow + vec3(0.26, 0.26, 0.48) * (0.6 + 0.4 * normal.y);
  return mix(colour_ * light, sky(normalize(vec3(ray.x, 0.03, ray.z))), 1.0 - exp(-0.00045 * t * t));
}

vec3 picture(vec2 p) {
  vec3 eye = vec3(0.2, 2.6, 1.5);
  vec3 ray = rayFrom(eye, vec3(-0.2, 1.95, -7), p, 1.75);
  float t = march(eye, ray, 70.0), toWay = (WAY - eye.z) / ray.z;
  if (t < 0.0 || t > toWay) {
    vec4 walker = caravan((eye + toWay * ray).xy);
    if (walker.a > 0.0) return walker.rgb;
  }
  return t > 0.0 ? sand(eye + t * ray, ray, t) : sky(ray);
}
