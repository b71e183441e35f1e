// Hot-air balloons over a valley in the morning. rounds: 9
const vec3 SUN = normalize(vec3(0.65, 0.45, 0.6));

vec3 sky(vec2 p) {
  vec3 light = mix(vec3(1.5, 0.95, 0.55), vec3(0.1, 0.34, 0.9), smoothstep(-0.15, 0.7, p.y));
  float cloud = smoothstep(0.45, 0.72, fbm(vec2(1.2, 2.8) * p + vec2(0.0, 5.0), 8));
  float under = fbm(vec2(1.2, 2.8) * (p + vec2(0.05, 0.04)) + vec2(0.0, 5.0), 8);
  return mix(light, mix(vec3(0.62, 0.55, 0.72), vec3(2.1, 1.6, 1.25), smoothstep(0.7, 0.4, under)), 0.85 * cloud);
}

float crest(float x, float n) {
  return -0.06 - 0.15 * n + 0.34 * (1.0 - 0.08 * n) * ridges(vec2((0.75 + 0.1 * n) * x + 4.1 * n, 7.0 * n), 7) + 0.04 * n * x * (mod(n, 2.0) - 0.5);
}

// Hills one before the other, with fields, trees and mist between them.
vec3 land(vec2 p, vec3 behind) {
  vec3 light = behind;
  for (float n = 0.0; n < 6.0; n++) {
    float edge = crest(p.x, n);
    float near = n / 5.0;
    vec2 tree = vec2(p.x * (95.0 - 10.0 * n), 3.0 * n);
    float wood = smoothstep(0.45, 0.6, noise(vec2(5.0 * p.x + 9.0 * n, n)));
    float leaves = wood * (0.006 + 0.022 * near) * sqrt(max(0.0, 1.0 - pow(2.0 * fract(tree.x) - 1.0, 2.0))) * (0.4 + 0.8 * hash(floor(tree)));
    if (p.y > edge + leaves) continue;
    float deep = edge - p.y;
    vec2 field = vec2(p.x + 0.6 * deep, deep * 3.0) * (9.0 - n) + 13.0 * n;
    field += 0.5 * vec2(noise(1.2 * field), noise(1.2 * field + 7.0));
    vec2 cell = floor(field);
    float kind = hash(cell);
    vec3 crop = kind < 0.3 ? vec3(0.2, 0.36, 0.07) : kind < 0.55 ? vec3(0.62, 0.5, 0.12) : kind < 0.75 ? vec3(0.36, 0.46, 0.12) : kind < 0.88 ? vec3(0.5, 0.27, 0.12) : vec3(0.44, 0.26, 0.5);
    crop *= 0.75 + 0.35 * step(0.5, fract((kind > 0.5 ? field.x : field.x + field.y) * 7.0));
    vec2 hedge = fract(field);
    float border = min(min(hedge.x, hedge.y), 0.5);
    float blob = noise(field * 9.0);
    if (border < 0.05 + 0.07 * blob) crop = vec3(0.05, 0.13, 0.035) * (0.6 + 1.2 * blob);
    if (p.y > edge - 0.012 * wood - 0.01) crop = mix(crop, vec3(0.05, 0.13, 0.04) * (0.6 + noise(vec2(tree.x * 3.0, p.y * 300.0))), wood);
    float slope = (crest(p.x + 0.01, n) - crest(p.x - 0.01, n)) / 0.02;
    float lit = 0.55 + 1.3 * clamp(0.45 - 0.55 * slope, 0.0, 1.0) * (0.7 + 0.5 * fbm(vec2(4.0, 7.0) * p + n, 4));
    light = crop * lit * vec3(1.5, 1.25, 0.95);
    float mist = (1.0 - near) * 0.5 + 0.4 * smoothstep(0.02, 0.2, deep) * (1.0 - near) + 0.1 * (1.0 - near) * fbm(vec2(3.0, 12.0) * p, 4);
    light = mix(light, vec3(1.25, 1.0, 0.92), clamp(mist, 0.0, 0.8));
  }
  return light;
}

vec3 palette(float n) {
  vec3 all[9] = vec3[](vec3(0.8, 0.05, 0.04), vec3(0.95, 0.55, 0.03), vec3(0.03, 0.2, 0.55), vec3(0.9, 0.85, 0.75), vec3(0.02, 0.42, 0.36),
    vec3(0.45, 0.06, 0.35), vec3(0.95, 0.78, 0.08), vec3(0.05, 0.5, 0.72), vec3(0.9, 0.25, 0.12));
  return all[int(8.99 * fract(n))];
}

// Half the width of the envelope at that height: round above, drawn in below.
float girth(float y) {
  if (y > 0.0) return sqrt(max(0.0, 1.0 - y * y));
  float down = clamp(-y / 1.32, 0.0, 1.0);
  return mix(sqrt(1.0 - 0.62 * down * down), 0.2, smoothstep(0.25, 1.0, down));
}

vec4 balloon(vec2 p, float n) {
  if (abs(p.x) > 1.02 || p.y > 1.0 || p.y < -2.0) return vec4(0);
  float wide = girth(p.y);
  if (p.y > -1.32 && abs(p.x) < wide) {
    float side = p.x / wide, slope = (girth(p.y - 0.02) - girth(p.y + 0.02)) / 0.04;
    float around = asin(clamp(side, -1.0, 1.0)) + 0.35 * n;
    float gore = around / (2.0 * PI) * 24.0, part = abs(fract(gore) - 0.5);
    vec3 normal = normalize(vec3(side, slope, sqrt(1.0 - side * side)));
    normal = normalize(normal + vec3(0.28 * (fract(gore) - 0.5), 0, 0));
    float style = hash(n + 0.1), stripe = mod(floor(gore), 4.0);
    vec3 one = palette(hash(n + 0.2)), two = palette(hash(n + 0.2) + 0.34), three = palette(hash(n + 0.2) + 0.67);
    vec3 cloth = stripe < 1.0 ? one : stripe < 2.0 ? two : stripe < 3.0 ? one : three;
    if (style > 0.35) {
      float band = p.y * 5.0 + (style > 0.7 ? abs(fract(gore / 2.0) - 0.5) * 2.4 : 0.0);
      float which = mod(floor(band), 3.0);
      cloth = which < 1.0 ? one : which < 2.0 ? two : three;
    }
    if (p.y > 0.9 || p.y < -1.15) cloth = one;
    cloth *= 1.0 - 0.35 * smoothstep(0.46, 0.5, part) - 0.14 * smoothstep(0.46, 0.5, abs(fract(7.0 * p.y) - 0.5));
    float lit = max(dot(normal, SUN), 0.0);
    vec3 light = cloth * (vec3(2.6, 2.2, 1.7) * lit + vec3(0.3, 0.38, 0.55) * (0.8 + 0.3 * normal.y));
    // The flame shines through from below.
    return vec4(light + cloth * vec3(1.6, 0.8, 0.25) * smoothstep(-0.3, -1.3, p.y), 1);
  }
  vec2 basket = p - vec2(0, -1.78);
  if (abs(basket.x) < 0.15 && abs(basket.y) < 0.11) {
    float weave = step(0.5, fract(14.0 * basket.x + 0.5 * step(0.5, fract(13.0 * basket.y)))) * 0.35 + 0.5;
    return vec4(vec3(0.5, 0.27, 0.11) * weave * (1.0 + 3.0 * basket.x) * (basket.y > 0.07 ? 0.5 : 1.4), 1);
  }
  for (float i = 0.0; i < 3.0; i++) {
    vec2 head = basket - vec2(-0.08 + 0.08 * i, 0.15);
    if (length(head) < 0.036) return vec4(0.3, 0.16, 0.1, 1);
  }
  float rope = abs(abs(p.x) - mix(0.14, 0.2, (p.y + 1.67) / 0.35));
  return p.y < -1.3 && p.y > -1.7 && rope < 0.009 ? vec4(0.15, 0.1, 0.08, 1) : vec4(0);
}

// Place and size, from the farthest to the nearest.
const vec3 PLACES[11] = vec3[](vec3(0.52, 0.16, 0.035), vec3(-0.78, 0.22, 0.042), vec3(-0.12, 0.33, 0.05), vec3(1.1, 0.3, 0.06), vec3(-1.13, 0.52, 0.075),
  vec3(0.18, 0.74, 0.085), vec3(0.72, 0.42, 0.11), vec3(-0.42, 0.1, 0.12), vec3(1.02, 0.72, 0.16), vec3(-0.62, 0.6, 0.235), vec3(0.3, 0.13, 0.3));

vec3 picture(vec2 p) {
  vec3 light = land(p, sky(p));
  for (int i = 0; i < 11; i++) {
    vec4 there = balloon((p - PLACES[i].xy) / PLACES[i].z, float(i));
    vec3 air = vec3(1.1, 0.95, 0.95);
    if (there.a > 0.0) light = mix(there.rgb, air, 0.5 * exp(-12.0 * PLACES[i].z));
  }
  return light;
}
